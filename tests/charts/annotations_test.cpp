/*
 * Tests annotations by the color of their pixels. Each test sets up an AnnotatedChart whose
 * annotations are pure red, draws it and asks redIn for the rectangle around everything red in
 * some area. The size or position of that rectangle shows how thick a line is, where a text stands
 * or whether there is one. This works as long as nothing else in the searched area is of exactly
 * that red.
 */
#include "DrawnChart.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "xy/scaling/PlotMapping.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

constexpr COLORREF RED = RGB(255, 0, 0);
constexpr int WIDTH = 800, HEIGHT = 500;

/// One subset of twelve points, with annotations in red.
class AnnotatedChart : public Graph {
public:
    explicit AnnotatedChart(int method = DVGPM_LINE)
    {
        InitDefaults();
        nSubsets = 1;
        nPoints = 12;
        faYData.RemoveAll();
        // The values rise from 10 to 98 in steps of 8.
        for (int point = 0; point < 12; ++point)
            faYData.Add(static_cast<float>(10 + point * 8));
        axes[FIRST_AXIS].nPlottingMethod = method;
        nShowAnnotations = 1;
    }

    // Has to run before redIn, which reads the picture stored here, and before mapping, which
    // takes the chart as it is at that moment. Drawing again replaces the picture.
    void draw()
    {
        Reinitialize();
        ResetImage(WIDTH, HEIGHT);
        m_pixels.emplace(*this);
    }
    PlotMapping mapping() const { return {*this, FIRST_POSITION, AxisSide::First}; }

    /// What is red in an area.
    RECT redIn(const RECT& area) const
    {
        // Without any red this comes back unchanged, with right at 0. A red pixel at x makes right
        // at least x + 1, so right > 0 tells whether something was found.
        RECT found{WIDTH, HEIGHT, 0, 0};
        for (int y = std::max(area.top, 0); y < std::min(area.bottom, HEIGHT); ++y)
            for (int x = std::max(area.left, 0); x < std::min(area.right, WIDTH); ++x)
                if (m_pixels->at(x, y) == RED)
                    found = {std::min(found.left, x), std::min(found.top, y), std::max(found.right, x + 1),
                        std::max(found.bottom, y + 1)};
        return found;
    }

private:
    std::optional<Pixels> m_pixels;
};

TEST(LineAnnotations, AreAsThickAsTheLinesOfTheirType)
{
    const struct {
        // In pixels from the first to the last red row, so gaps between parallel lines count as
        // well.
        int type, thickness;
    } cases[] = {{PS_SOLID, 1}, {LINE_THICK, 3}, {LINE_DOUBLE, 5}, {LINE_MEDIUM, 2}, {LINE_BROAD, 4},
        {LINE_TRIPLE, 6}, {LINE_THIN, 1}, {LINE_FINE, 1}};
    for (const auto& c : cases) {
        AnnotatedChart chart;
        // Lies within the values of the subset, 10 to 98, so the line crosses the plotting area.
        chart.daHorizontalLineValues = {33};
        chart.naHorizontalLineTypes = {c.type};
        chart.dwaHorizontalLineColors = {RED};
        chart.draw();
        EXPECT_EQ(chart.redIn(chart.rcGraphArea).height(), c.thickness) << c.type;
    }
}

TEST(LineAnnotations, HaveTheirTextsWhereTheLetterSays)
{
    enum Place { Above, Below, AtTop, InTheMiddle, AtBottom };
    const struct {
        // The letter behind "|" chooses the place and the rest is the text, so "|HHHH" is an H
        // followed by HHH. Without "|" there is no letter, and the text is expected at the bottom.
        const char* text;
        Place place;
    } cases[] = {{"|THHH", Above}, {"|HHHH", Above}, {"|BHHH", Below}, {"|hHHH", Below}, {"|tHHH", AtTop},
        {"|cHHH", InTheMiddle}, {"|LHHH", AtBottom}, {"|RHHH", AtBottom}, {"|rHHH", AtBottom},
        {"|bHHH", AtBottom}, {"HHH", AtBottom}};
    for (const auto& c : cases) {
        AnnotatedChart chart;
        chart.daVerticalLineValues = {6};
        chart.dwaVerticalLineColors = {RED};
        chart.szaVerticalLineTexts.Add(c.text);
        chart.draw();
        const RECT& area = chart.rcGraphArea;
        const int x = chart.mapping().x.place(6);
        // Starts 2 pixels to the right of the position so that the red line itself is not taken
        // for text. The strip has the full height of the picture, since some texts stand above or
        // below the plotting area.
        const RECT text = chart.redIn({x + 2, 0, x + 60, HEIGHT});
        const int middle = (text.top + text.bottom) / 2;
        // The places outside are tested first, then the outer quarters. In an area from 50 to 450
        // a middle of 120 is AtTop, 250 InTheMiddle and 400 AtBottom.
        const Place found = middle < area.top                          ? Above
                            : middle > area.bottom                     ? Below
                            : middle < area.top + area.height() / 4    ? AtTop
                            : middle > area.bottom - area.height() / 4 ? AtBottom
                                                                       : InTheMiddle;
        EXPECT_EQ(found, c.place) << c.text;
    }
}

TEST(LineAnnotations, AtPointsOfHorizontalBarsCrossTheWholeArea)
{
    for (const int type : {PS_SOLID, 7, 8}) {
        AnnotatedChart chart(DVGPM_HORZBAR);
        chart.nGridLineControl = 3;
        // Halfway between two points.
        chart.daVerticalLineValues = {3.5};
        chart.naVerticalLineTypes = {type};
        chart.dwaVerticalLineColors = {RED};
        chart.draw();
        // With horizontal bars the points run up the side, so a line at a point lies across and
        // its width is measured. One pixel may be missing.
        EXPECT_GE(chart.redIn({0, 0, WIDTH, HEIGHT}).width(), chart.rcGraphArea.width() - 1) << type;
    }
}

TEST(GraphAnnotations, HaveTheirNumbersBeyondTheEndOfTheTexts)
{
    constexpr int CORNER_A = 46, CORNER_B = 47, KEPT_FREE = 103;
    const struct {
        const char* what;
        int type;
        // Entries belong to the annotations by position, and the third is the one looked at. With
        // {""} the list ends before it, so its number is expected; an empty entry of its own, or
        // no texts at all, leaves it without any.
        std::vector<std::string> texts;
        bool hasText;
    } cases[] = {
        {"no texts at all", 0, {}, false},
        {"a text", 0, {"", "", "HHH"}, true},
        {"an empty one", 0, {"", "", ""}, false},
        {"a number", 0, {""}, true},
        {"at an area that is kept free", KEPT_FREE, {"", "", "HHH"}, true},
    };
    for (const auto& c : cases) {
        AnnotatedChart chart;
        chart.daGraphAnnotationX = {2, 3, 9};
        chart.daGraphAnnotationY = {80, 70, 40};
        // The first two annotations are the same in all cases; only the type of the third changes.
        chart.naGraphAnnotationTypes = {CORNER_A, CORNER_B, c.type};
        chart.dwaGraphAnnotationColors = {RED, RED, RED};
        for (const std::string& text : c.texts)
            chart.szaGraphAnnotationTexts.Add(text);
        chart.draw();
        // Searches 40 pixels to each side of the third annotation, at point 9 and value 40.
        const POINT at = chart.mapping().at(9, 40);
        EXPECT_EQ(chart.redIn({at.x - 40, at.y - 40, at.x + 40, at.y + 40}).right > 0, c.hasText) << c.what;
    }
}

} // namespace
