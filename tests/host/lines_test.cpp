/*
 * Draws charts and reads the finished pixels back, to see that a line keeps its course and its
 * dashes however many points it is cut into and however far outside the axes its ends lie. Four
 * helpers turn a chart into a SeenPicture of 800 by 600 by different routes: an export, a
 * recording, the clipboard and a QPainter. The tests boil each picture down to a few numbers, such
 * as the columns where red begins or ends, and compare them with those of a simpler chart.
 */
#include "HostChart.h"
#include "SeenPicture.h"

#include <QImage>
#include <QPainter>
#include <cstring>
#include <gmock/gmock.h>
#include <vector>

namespace {

/// Points stand on whole units, so a line through many is a little longer.
MATCHER(IsNextTo, "")
{
    // Pointwise hands over one pair at a time and demands equally many values on both sides, so a
    // lost or added dash fails whatever the tolerance.
    return std::abs(std::get<0>(arg) - std::get<1>(arg)) <= 2;
}

constexpr DVSIZE kSize = {800, 600};

/// A straight line in pieces as many as wanted, and nothing else that is red
class StraightLine : public HostChart {
public:
    // x runs from 0 to 10 in even steps and y from 1 to 31. There must be at least two points,
    // since the step divides by points - 1. Noise lifts a point by 0 to 6 times its amount, in a
    // cycle of seven.
    StraightLine(int points, int type, float noise = 0) : HostChart(DVOT_SGRAPH)
    {
        std::vector<float> x, y;
        for (int i = 0; i < points; ++i) {
            x.push_back(10 * static_cast<float>(i) / static_cast<float>(points - 1));
            y.push_back(1 + 3 * x.back() + noise * static_cast<float>(i % 7));
        }
        // A COLORREF has red in its lowest byte, which is where dashesIn and tops look for it.
        const int red = 0x0000FF;
        const double none = -1e30;
        DVnset(*this, DVP_nSUBSETS, 1);
        DVnset(*this, DVP_nPOINTS, points);
        DVvset(*this, DVP_dXNULLVALUE, &none, 1);
        DVvset(*this, DVP_faXDATA, x.data(), points);
        DVvset(*this, DVP_faYDATA, y.data(), points);
        DVvset(*this, DVP_dwaSUBSETCOLORS, &red, 1);
        DVvset(*this, DVP_naSUBSETLINETYPES, &type, 1);
        DVnset(*this, DVP_nPLOTTINGMETHOD, DVGPM_LINE);
        DVnset(*this, DVP_nGRIDLINECONTROL, 3);
    }
};

SeenPicture exported(DVH chart)
{
    return {chart, kSize};
}
SeenPicture recorded(DVH chart)
{
    DVreinitialize(chart);
    DVresetimage(chart, kSize.width, kSize.height);
    return SeenPicture::ofRecording(DVgetmeta(chart), kSize);
}
/// As other programs get it
SeenPicture pasted(DVH chart)
{
    // The ratio is that of kSize, 4 to 3, so the picture shrinks by 20 in both directions and is
    // not distorted.
    constexpr DVSIZE size = {16000, 12000};
    constexpr int metafilePicture = 3;
    DVreinitialize(chart);
    EXPECT_EQ(DVcopymetatoclipboard(chart, &size), 1);
    const std::int32_t block = dvhost_clipboard_data(metafilePicture);
    // The block is a METAFILEPICT: mapping mode, width, height and then the handle of the
    // recording, which is words[3].
    std::int32_t words[4] = {};
    std::memcpy(words, dvhost_lock(block), sizeof words);
    dvhost_unlock(block);
    return SeenPicture::ofRecording(words[3], kSize);
}
/// In the window of a host that paints itself
SeenPicture painted(DVH chart)
{
    DVreinitialize(chart);
    DVresetimage(chart, kSize.width, kSize.height);
    QImage image(kSize.width, kSize.height, QImage::Format_RGB32);
    {
        QPainter painter(&image);
        const std::int32_t context = dvhost_painter_dc(&painter);
        EXPECT_EQ(dvhost_play(context, DVgetmeta(chart)), 1);
        // The context draws through the painter and goes first. The brace after it ends the
        // painter, which must be done with the image before that is saved.
        dvhost_delete(context);
    }
    const std::string file = testing::TempDir() + "painted.bmp";
    EXPECT_TRUE(image.save(QString::fromStdString(file)));
    return SeenPicture::ofFile(file);
}

/// The columns of pixels in which a dash begins or has ended
std::vector<int> dashesIn(const SeenPicture& picture)
{
    std::vector<int> edges;
    bool wasThere = false;
    for (int x = 0; x < kSize.width; ++x) {
        // Slanted lines share their red among the pixels of a column.
        int red = 0;
        for (int y = 0; y < kSize.height; ++y) {
            const int color = picture.colorAt(x, y);
            // White and grey have as much green as red and add nothing, while a pure red pixel
            // adds 255. The limit of 128 below is thus about half a red pixel in the whole column.
            red += (color & 0xFF) - (color >> 8 & 0xFF);
        }
        const bool isThere = red > 128;
        if (isThere != wasThere)
            edges.push_back(x);
        wasThere = isThere;
    }
    return edges;
}

} // namespace

TEST(Lines, LookTheSameInOnePieceAndInMany)
{
    const struct {
        const char* name;
        SeenPicture (*draw)(DVH);
    } ways[] = {{"exported", exported}, {"recorded", recorded}, {"pasted", pasted}, {"painted", painted}};
    for (const auto& way : ways)
        for (const int type : {0, 1, 2, 3, 4, 5, 11}) {
            // Two points make a single piece, so nothing can break the pattern here. A solid line
            // gives at most two edges, its start and its end; more than two mean dashes.
            const std::vector<int> whole = dashesIn(way.draw(StraightLine(2, type)));
            const bool isDashed = type > 0 && type < 5;
            EXPECT_EQ(whole.size() > 2, isDashed) << way.name << ' ' << type;
            for (const int points : {50, 1000, 40000})
                EXPECT_THAT(
                    dashesIn(way.draw(StraightLine(points, type))), testing::Pointwise(IsNextTo(), whole))
                    << way.name << ' ' << type << " with " << points << " points";
        }
}

/// Recordings hold lines of any length in parts.
TEST(Lines, OfManyPointsAreWholeInRecordings)
{
    // The noise moves red up and down but not sideways, and dashesIn looks at columns alone, so
    // the smooth line of two points still has the right edges.
    for (const auto draw : {recorded, pasted})
        EXPECT_THAT(dashesIn(draw(StraightLine(200000, 0, 1))),
            testing::Pointwise(IsNextTo(), dashesIn(draw(StraightLine(2, 0)))));
}

/// Zoomed in far, the next points can lie thousands of pictures away.
TEST(Lines, KeepTheirDirectionToFarPoints)
{
    // The places serve as x and as y, so all points lie on y = x. With axes of 0 to 1 and 0 to 2
    // the line enters at the lower left corner and leaves on the right at half the height. The
    // result is the topmost red row in 13 columns, from 100 to 700.
    const auto tops = [](int method, const std::vector<float>& places) {
        StraightLine chart(static_cast<int>(places.size()), 0);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        DVvset(chart, DVP_faXDATA, places.data(), static_cast<int>(places.size()));
        DVvset(chart, DVP_faYDATA, places.data(), static_cast<int>(places.size()));
        const double low = 0, right = 1, top = 2;
        DVnset(chart, DVP_nXMANUALLIMITS, 3);
        DVnset(chart, DVP_nYMANUALLIMITS, 3);
        DVvset(chart, DVP_dXMANUALMIN, &low, 1);
        DVvset(chart, DVP_dXMANUALMAX, &right, 1);
        DVvset(chart, DVP_dYMANUALMIN, &low, 1);
        DVvset(chart, DVP_dYMANUALMAX, &top, 1);
        const SeenPicture picture = exported(chart);
        std::vector<int> rows;
        for (int x = 100; x < kSize.width - 50; x += 50)
            rows.push_back(picture
                               .boxWhere([&](int at, int y) {
                                   const int color = picture.colorAt(at, y);
                                   return at == x && (color & 0xFF) > (color >> 8 & 0xFF) + 100;
                               })
                               .top);
        return rows;
    };
    std::vector<float> many;
    // The places nearest to the axes are -25 and 25, so no point is inside and one long piece
    // crosses the whole picture.
    for (int i = -20000; i <= 20000; ++i)
        many.push_back(static_cast<float>(i) * 50 + 25);
    for (const int method : {DVGPM_LINE, DVGPM_AREA, DVGPM_POINTSPLUSBFL, DVGPM_SPLINE}) {
        const std::vector<int> near = tops(method, {-1, 0.5f, 2});
        // Rows count from the top, so a rising line has a smaller row at its end.
        EXPECT_LT(near.back(), near.front() - 100) << method;
        EXPECT_THAT(tops(method, {-500, 1000, 1000000}), testing::Pointwise(IsNextTo(), near)) << method;
        EXPECT_THAT(tops(method, many), testing::Pointwise(IsNextTo(), near)) << method;
    }
}

TEST(Contours, KeepTheirPlacesWhereTheGridIsFarWider)
{
    const auto colors = [](float wide) {
        const HostChart chart(DVOT_SGRAPH);
        // z is x + y at all four corners, which makes the surface a plane. Between 0 and 1 across
        // and 0 and 2 upwards it has the same heights whether the corners are at -1 and 2 or at
        // -1000 and 2000.
        const float x[] = {-wide, 2 * wide, -wide, 2 * wide}, y[] = {-wide, -wide, 2 * wide, 2 * wide};
        const float z[] = {x[0] + y[0], x[1] + y[1], x[2] + y[2], x[3] + y[3]};
        for (const auto& [id, value] : {std::pair{DVP_nSUBSETS, 2}, {DVP_nPOINTS, 2}, {DVP_nSUBSETMAJOR, 1},
                 {DVP_nCONTOURCOLORSITEM, 1}, {DVP_nPLOTTINGMETHOD, DVGPM_CONTOURCOLORS},
                 {DVP_nXMANUALLIMITS, 3}, {DVP_nYMANUALLIMITS, 3}, {DVP_nZMANUALLIMITS, 3}})
            DVnset(chart, static_cast<uint32_t>(id), value);
        DVvset(chart, DVP_faXDATA, x, 4);
        DVvset(chart, DVP_faYDATA, y, 4);
        DVvset(chart, DVP_faZDATA, z, 4);
        const double low = 0, right = 1, top = 2, highest = 3;
        for (const uint32_t id : {DVP_dXMANUALMIN, DVP_dYMANUALMIN, DVP_dZMANUALMIN})
            DVvset(chart, id, &low, 1);
        DVvset(chart, DVP_dXMANUALMAX, &right, 1);
        DVvset(chart, DVP_dYMANUALMAX, &top, 1);
        DVvset(chart, DVP_dZMANUALMAX, &highest, 1);
        const SeenPicture picture = exported(chart);
        std::vector<int> seen;
        for (int y = 150; y < 550; y += 40)
            seen.push_back(picture.colorAt(403, y));
        return seen;
    };
    EXPECT_EQ(colors(1000), colors(1));
}
