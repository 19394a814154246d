/*
 * Lets the user choose the face and the bold, italic and underline styles for the titles, labels
 * and table data of a chart. The rows pair controls with settings, and two lambdas move a face
 * between the chart and its list. FontPage adds a sample line of text, drawn on loading and again
 * when a control of one of the fonts reports a change. The sample takes face and styles from the
 * controls and not from the chart, so the controls have to be loaded before it is drawn.
 */
#include "dialogs/customize/Pages.h"
#include "dialogs/customize/Pictures.h"
#include "platform/gdi.h"

#include <algorithm>

namespace {

using enum ItemKind;
using S = EntitySettings;

/// A character set may follow the name of a face.
std::string nameOf(const RBaseEnt& chart, const std::string& face)
{
    // The separator is sought in the chart's own bytes, so the cut comes before the conversion to
    // UTF-8.
    return ToUtf8(face.substr(0, chart.textSeparator().find(face)), chart.nCharacterSet);
}

// Leaves out faces that aren't flagged as outline. Order and repeats are left to the caller, which
// sorts the list and drops duplicates.
std::vector<std::string> scalableFaces()
{
    std::vector<std::string> faces;
    EnumFontFamilies([&](const std::string& face, int, bool outline) {
        if (outline)
            faces.push_back(face);
        // The Windows font enumeration goes on as long as its callback returns nonzero.
        return true;
    });
    return faces;
}

/// The chart's own face is in the list, too, when this desktop has to draw another one for it.
template <class Face>
constexpr Setting<PageView> face = {[](Controls& c, int id, const PageView& page) {
                                        // In the same form as the names in the list, so that the
                                        // two can be compared.
                                        const std::string chosen =
                                            nameOf(page.chart, Face::shown(page.chart));
                                        std::vector<std::string> faces = scalableFaces();
                                        // An empty name would add a blank line. A name that is
                                        // there already is doubled here and falls to the unique
                                        // below.
                                        if (!chosen.empty())
                                            faces.push_back(chosen);
                                        // std::unique drops adjacent repeats only, hence the sort.
                                        std::ranges::sort(faces);
                                        faces.erase(std::unique(faces.begin(), faces.end()), faces.end());
                                        c.SetLines(id, faces);
                                        // Sought after sorting and erasing, because the index has
                                        // to fit the lines as the control has them. If the name
                                        // isn't found, no line gets selected.
                                        const auto line = std::ranges::find(faces, chosen);
                                        if (line != faces.end())
                                            c.Select(id, {static_cast<int>(line - faces.begin())});
                                    },
    [](const Controls& c, int id, PageView& page) {
        const std::string chosen = c.Text(id);
        const CString& before = Face::shown(page.chart);
        // Choosing the face already in use writes back the full stored string, so that what
        // follows the separator survives. Another face is stored as its bare name, and an empty
        // text leaves the setting as it is.
        if (!chosen.empty())
            Face::changed(page.chart) = chosen == nameOf(page.chart, before) ? before : CString(chosen);
    }};

using MainTitle = Customs<&S::szMainTitleFont, &S::szUserMainTitleFont>;
using SubTitle = Customs<&S::szSubTitleFont, &S::szUserSubTitleFont>;
using Labels = Customs<&S::szLabelFont, &S::szUserLabelFont>;
using Table = Customs<&S::szTableFont, &S::szUserTableFont>;

constexpr int SAMPLE = 1084;

/// The controls of one font; styles have the ids after the list.
constexpr struct {
    // Bold, italic and underline follow at list + 1, + 2 and + 3: the list 1013 has its styles at
    // 1014 to 1016.
    int list;
    // False for the table font, where the id after the list, 1022, is a label.
    bool hasStyles;
} kFonts[] = {{1009, true}, {1013, true}, {1017, true}, {1021, false}};

constexpr Rule<PageView> kTable = {.offered = isKind<DVOT_GRAPH>};

// clang-format off
constexpr PageRow kRows[] = {
    {Panel, 0, "", {}, {}, 5},
        {Label, 1716, "&Main Title:"},
        {DropDown, 1009, "", face<MainTitle>},
        {Check, 1010, "bold", check<Customs<&S::nMainTitleBold, &S::nUserMainTitleBold>>},
        {Check, 1011, "italic", check<Customs<&S::nMainTitleItalic, &S::nUserMainTitleItalic>>},
        {Check, 1012, "underline", check<Customs<&S::nMainTitleUnderline, &S::nUserMainTitleUnderline>>},
        {Label, 1717, "&Sub-Title:"},
        {DropDown, 1013, "", face<SubTitle>},
        {Check, 1014, "bold", check<Customs<&S::nSubTitleBold, &S::nUserSubTitleBold>>},
        {Check, 1015, "italic", check<Customs<&S::nSubTitleItalic, &S::nUserSubTitleItalic>>},
        {Check, 1016, "underline", check<Customs<&S::nSubTitleUnderline, &S::nUserSubTitleUnderline>>},
        {Label, 1743, "Subset / Point / Axis &Labels:"},
        {DropDown, 1017, "", face<Labels>},
        {Check, 1018, "bold", check<Customs<&S::nLabelBold, &S::nUserLabelBold>>},
        {Check, 1019, "italic", check<Customs<&S::nLabelItalic, &S::nUserLabelItalic>>},
        {Check, 1020, "underline", check<Customs<&S::nLabelUnderline, &S::nUserLabelUnderline>>},
        {Label, 1022, "&Table Data:", {}, kTable},
        {DropDown, 1021, "", face<Table>, kTable},
    {End},
    {Label, 1744, "Sample:"},
    {Label, SAMPLE},
};
// clang-format on

class FontPage final : public CustomizePage {
public:
    explicit FontPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        // Has to come first: the sample reads the text and the checks of the controls.
        CustomizePage::Load();
        showSample(kFonts[0].list);
    }

private:
    void OnItem(int id) override
    {
        showSample(id);
        CustomizePage::OnItem(id);
    }

    /// Of the font that the control belongs to, drawn as charts draw it.
    void showSample(int id)
    {
        // The id may be the list or one of its styles: 1015 lies in 1013 to 1016 and finds the
        // second font. Without styles the range is the list alone.
        const auto font = std::ranges::find_if(
            kFonts, [id](const auto& f) { return id >= f.list && id <= f.list + (f.hasStyles ? 3 : 0); });
        // Other controls leave the last sample standing.
        if (font == std::end(kFonts))
            return;
        constexpr SIZE SIZE_SHOWN = {420, 48};
        // Style 1 is bold, 2 italic and 3 underline. The table font gets a plain sample.
        const auto has = [&](int style) { return font->hasStyles && IsChecked(font->list + style); };
        const Picture sample(SIZE_SHOWN, [&](HDC dc) {
            // The height is 48 * 2 / 3 = 32 pixels.
            const Selected text(dc, CreateFont({.height = SIZE_SHOWN.cy * 2 / 3,
                                        .weight = has(1) ? 800 : 400,
                                        .italic = has(2),
                                        .underline = has(3),
                                        .charset = m_chart.nCharacterSet,
                                        .face = Text(font->list)}));
            // Starts 48 / 6 = 8 pixels from the top, which leaves another 8 below the 32 of the
            // text, and 12 from the left.
            TextOut(dc, SIZE_SHOWN.cy / 4, SIZE_SHOWN.cy / 6, "AaBbCcDdEeFfGg");
        });
        SetPictures(SAMPLE, {sample.bitmap()});
    }
};

} // namespace

std::unique_ptr<CustomizePage> makeFontPage(RBaseEnt& chart)
{
    return std::make_unique<FontPage>(chart);
}
