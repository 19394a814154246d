/*
 * Lets the user choose format, destination and size of a chart export, then hands the request to
 * the chart. firstChoices builds the choices from the chart's stored settings, and the table kRows
 * ties each control to a choice and to the rules that show or enable it. After a change, OnChange
 * first removes combinations that do not go together and then either reads the size edits or
 * rewrites them for a new unit. Accept checks size and file name, and passes the export to Finish
 * once both are in order.
 */
#include "dialogs/ExportDialog.h"

#include "entity/export/ExportFormats.h"
#include "kinds/graph3d/SGraph3D.h"
#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>
#include <limits>

namespace {

using enum ItemKind;
using Destination = ExportDestination;
using Unit = ExportSizeUnit;
using Choices = ExportChoices;

// Controls that the code below addresses by itself; the same numbers stand in their rows of kRows.
enum : int { WIDTH = 1037, HEIGHT = 1038, FILE_NAME = 1027, BROWSE = 1030 };

// What the choices allow

const ExportFormat& formatOf(const Choices& c)
{
    // The index is not checked here. firstChoices clamps it to the table, and the radio buttons
    // write the table's own indexes.
    return kExportFormats[c.format];
}
bool isPixels(const Choices& c)
{
    return formatOf(c).size == ExportFormat::Size::Pixels;
}
bool hasSize(const Choices& c)
{
    return formatOf(c).size != ExportFormat::Size::None;
}
bool isFullPage(const Choices& c)
{
    // A printer without a unit fills the page, so hasMeasures hides the edits and wrongSize has
    // nothing to check.
    return c.destination == Destination::Printer && c.unit == Unit::None;
}
bool hasMeasures(const Choices& c)
{
    return hasSize(c) && !isFullPage(c);
}
bool takesUnits(const Choices& c)
{
    return !isPixels(c);
}
bool canGoToFile(const Choices& c)
{
    return formatOf(c).write != nullptr;
}
bool canBePrinted(const Choices& c)
{
    return formatOf(c).canBePrinted;
}
bool goesToFile(const Choices& c)
{
    return c.destination == Destination::File;
}
template <std::size_t format>
bool isOffered(const Choices& c)
{
    constexpr ExportFormat f = kExportFormats[format];
    // A format without a size is offered only when the chart has numbers to export; a null name
    // takes an entry out for good.
    return f.name && (c.hasNumbers || f.size != ExportFormat::Size::None);
}

// What the controls say

std::string acceptText(const Choices& c)
{
    return LoadString(c.destination == Destination::Printer ? Text::PrintButton
                      : hasSize(c)                          ? Text::ExportButton
                                                            : Text::ExportMoreButton);
}
std::string plainSizeText(const Choices& c)
{
    return LoadString(isPixels(c)                             ? Text::SizeInPixels
                      : c.destination == Destination::Printer ? Text::FullPage
                                                              : Text::NoSpecificSize);
}
std::string unitText(const Choices& c)
{
    // Adds the unit's value to the first text, so the texts from SizeInUnits on must stand in the
    // order of ExportSizeUnit.
    return LoadString(isPixels(c) ? Text::SizeInPixels : Text::SizeInUnits + static_cast<int>(c.unit));
}

using Row = DialogRow<Choices>;

template <std::size_t... format>
constexpr std::array<Row, sizeof...(format)> formatRows(std::index_sequence<format...>)
{
    constexpr int FIRST = 1500;
    // Button id and stored value both come from the table index: format 3 gets id 1503 and writes
    // 3 into the choices. Reordering kExportFormats therefore changes what a stored nExportFormat
    // means.
    return {{{Radio, FIRST + int{format}, kExportFormats[format].name, choice<&Choices::format, int{format}>,
        {.offered = isOffered<format>}}...}};
}

// clang-format off
constexpr auto kRows = joined(std::to_array<Row>({
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Group, 1720, "Export"},
}), formatRows(std::make_index_sequence<std::size(kExportFormats)>()), std::to_array<Row>({
        {End},
        {Group, 1721, "Export Destination"},
            {Radio, 1024, "&ClipBoard", choice<&Choices::destination, Destination::Clipboard>},
            {Radio, 1025, "&File", choice<&Choices::destination, Destination::File>, {.enabled = canGoToFile}},
            {Radio, 1026, "P&rinter", choice<&Choices::destination, Destination::Printer>, {.enabled = canBePrinted}},
            {Panel, 0, "", {}, {}, IN_ONE_ROW},
                {Field, FILE_NAME, "", text<&Choices::file>, {.enabled = goesToFile}, 24},
                {Push, BROWSE, "Br&owse", {}, {.enabled = goesToFile}},
            {End},
        {End},
    {End},
    {Group, 1556, "Object Size", {}, {.shown = hasSize}},
        {Panel, 0, "", {}, {}, IN_ONE_ROW},
            {Radio, 1055, "", choice<&Choices::unit, Unit::None>, {.shown = hasSize, .text = plainSizeText}},
            {Radio, 1056, "Mi&llimeters", choice<&Choices::unit, Unit::Millimeters>, {.enabled = takesUnits, .shown = hasSize}},
            {Radio, 1057, "&Inches", choice<&Choices::unit, Unit::Inches>, {.enabled = takesUnits, .shown = hasSize}},
            {Radio, 1058, "Poi&nts", choice<&Choices::unit, Unit::Points>, {.enabled = takesUnits, .shown = hasSize}},
        {End},
        {Panel, 0, "", {}, {}, IN_ONE_ROW},
            {Label, 1041, "&Width:", {}, {.shown = hasMeasures}},
            {Edit, WIDTH, "", text<&Choices::widthText>, {.shown = hasMeasures}, 9},
            {Label, 1042, "/ H&eight:", {}, {.shown = hasMeasures}},
            {Edit, HEIGHT, "", text<&Choices::heightText>, {.shown = hasMeasures}, 9},
            {Label, 1043, "", {}, {.shown = hasMeasures, .text = unitText}},
        {End},
    {End},
    {Buttons},
        {DefaultPush, IDOK, "Export", {}, {.text = acceptText}},
        {Push, IDCANCEL, "Cancel"},
        {HelpPush, 9, "&Help"},
    {End},
}));
// clang-format on

/// The chart's width and height as the screen has them.
ExportMeasures sizeInInches(const RBaseEnt& chart)
{
    const HWND window = chart.GetSafeHwnd();
    const RECT client = GetClientRect(window);
    // An empty client area, as of a minimized window, says nothing about the chart, so the canvas
    // size takes its place.
    const bool shown = client.width() > 0 && client.height() > 0;
    const HDC dc = GetDC(window);
    const auto inches = [dc](int pixels, DeviceCap density) {
        // Pixels by pixels per inch: 960 at a density of 96 are 10 inches. The lower bound of 1
        // prevents a division by zero.
        return static_cast<float>(pixels) / static_cast<float>(std::max(GetDeviceCaps(dc, density), 1));
    };
    const ExportMeasures size = {inches(shown ? client.width() : chart.nCanvasWidth, DeviceCap::LogPixelsX),
        inches(shown ? client.height() : chart.nCanvasHeight, DeviceCap::LogPixelsY)};
    ReleaseDC(window, dc);
    return size;
}

ExportMeasures plainSize(const RBaseEnt& chart)
{
    constexpr int WIDTH_OFFERED = 1000;
    const RECT client = GetClientRect(chart.GetSafeHwnd());
    if (client.width() <= 0 || client.height() <= 0)
        return {WIDTH_OFFERED, WIDTH_OFFERED};
    // Keeps the proportions of the window: a client area of 800 by 600 offers 1000 by 750.
    return {WIDTH_OFFERED, static_cast<float>(ToInt(1.0 * WIDTH_OFFERED * client.height() / client.width()))};
}

/// NaN, which no rule lets pass, when the text is no number.
float numberIn(std::string text)
{
    // Accepts a decimal comma, so "2,5" is read as 2.5.
    std::replace(text.begin(), text.end(), ',', '.');
    bool isNumber = false;
    const double value = ParseNumber(text, &isNumber);
    return isNumber ? static_cast<float>(value) : std::numeric_limits<float>::quiet_NaN();
}

float unitsPerInch(Unit unit)
{
    return unit == Unit::Millimeters ? 25.4f : unit == Unit::Points ? 72.f : 1.f;
}

/// The size in the edits is the one for the unit in force.
void keepMeasures(Choices& c)
{
    c.width = numberIn(c.widthText);
    c.height = numberIn(c.heightText);
    // Plain and physical sizes are kept apart, so switching between them brings back the earlier
    // one. Physical sizes are held in inches whatever the unit: 254 millimeters are stored as 10.
    if (c.unit == Unit::None)
        c.plain = {c.width, c.height};
    else
        c.inches = {c.width / unitsPerInch(c.unit), c.height / unitsPerInch(c.unit)};
}

void showMeasures(Choices& c)
{
    const float factor = unitsPerInch(c.unit);
    const ExportMeasures& shown = c.unit == Unit::None ? c.plain : c.inches;
    // For Unit::None the factor is 1, so a plain size is shown unchanged; 10 inches in points
    // become 720.
    c.width = shown.width * factor;
    c.height = shown.height * factor;
    c.widthText = FormatGeneral(c.width, 7);
    c.heightText = FormatGeneral(c.height, 7);
}

/// No choice rules out another one that is in force.
void bringInLine(Choices& c)
{
    // The clipboard is the fallback for a format that has no file writer, whatever the destination
    // was. A format that can be written but not printed moves from printer to file.
    if (!canGoToFile(c))
        c.destination = Destination::Clipboard;
    else if (c.destination == Destination::Printer && !canBePrinted(c))
        c.destination = Destination::File;
    // Pixel formats take no physical unit. Clearing it here makes OnChange see a changed unit and
    // show the plain size.
    if (isPixels(c))
        c.unit = Unit::None;
}

Choices firstChoices(RBaseEnt& chart, const ExportRequest& request)
{
    Choices c{request};
    const auto* solid = dynamic_cast<const SGraph3D*>(&chart);
    const bool isHostsShape = solid && solid->polyMode() == PolyMode::HostPolygons; // it has no data
    c.hasNumbers = !chart.TextExportTypes().empty() && !isHostsShape;
    c.format = std::clamp(chart.nExportFormat, 0, static_cast<int>(std::size(kExportFormats)) - 1);
    // Such a format would have no radio button, since isOffered leaves it out, so the first one is
    // taken.
    if (!hasSize(c) && !c.hasNumbers)
        c.format = 0;
    c.destination = static_cast<Destination>(std::clamp(chart.nExportDestination, 0, 2));
    c.unit = static_cast<Unit>(std::clamp(chart.nExportSizeUnit, 0, 3));
    c.file = chart.szExportFileName;
    // Must come before the sizes, because the unit in force decides which of them is shown and
    // kept.
    bringInLine(c);

    c.plain = plainSize(chart);
    c.inches = sizeInInches(chart);
    // Fills both edits from the window first, so that a stored width or height can replace just
    // its own side. keepMeasures then reads the resulting texts in the current unit.
    showMeasures(c);
    if (!chart.szExportWidth.empty())
        c.widthText = chart.szExportWidth;
    if (!chart.szExportHeight.empty())
        c.heightText = chart.szExportHeight;
    keepMeasures(c);
    return c;
}

// What cannot be exported

constexpr struct {
    // A pixel format also has Unit::None, so the first two rows both apply to it. The pixel row
    // has the narrower range and must stand first for its message to win.
    bool (*applies)(const Choices&);
    float least, most;
    Text message;
} kSizeLimits[] = {
    {isPixels, 32, 2000, Text::PixelsOutOfRange},
    {[](const Choices& c) { return c.unit == Unit::None; }, 1, 32000, Text::UnitsOutOfRange},
    {[](const Choices& c) { return c.unit == Unit::Inches; }, 1, 17, Text::InchesOutOfRange},
    {[](const Choices& c) { return c.unit == Unit::Millimeters; }, 25, 432, Text::MillimetersOutOfRange},
    {[](const Choices& c) { return c.unit == Unit::Points; }, 72, 1224, Text::PointsOutOfRange},
};

/// The message that tells what is wrong with the size.
Text wrongSize(const Choices& c)
{
    // Edits that are hidden must not block the export.
    if (!hasMeasures(c))
        return Text::None;
    for (const auto& [applies, least, most, message] : kSizeLimits) {
        // Written so that NaN fails: both comparisons are false for it, and text that is no number
        // gets the range message.
        const auto fits = [=](float side) { return side >= least && side <= most; };
        if (applies(c) && !(fits(c.width) && fits(c.height)))
            return message;
    }
    // The limits above keep the height at 1 or more, so the division is sound. 17 by 1 inches
    // passes them but is too wide here.
    const float ratio = c.width / c.height;
    return ratio > 10 ? Text::ImageTooWide : ratio < 0.1f ? Text::ImageTooHigh : Text::None;
}

/// "Name (*.ext)|" for each type; the patterns stand in the brackets only.
std::string fileFilter(Text types)
{
    std::string filter;
    const std::string all = LoadString(types);
    for (std::size_t start = 0; start < all.size();) {
        const std::size_t end = std::min(all.find('|', start), all.size());
        const std::string name = all.substr(start, end - start);
        const std::size_t open = name.rfind('('), close = name.rfind(')');
        // Turns "Bitmap (*.bmp)" into "Bitmap (*.bmp)|*.bmp|". The last pair of brackets counts,
        // and an entry without one is left out.
        if (open != std::string::npos && close != std::string::npos && open < close)
            filter += name + '|' + name.substr(open + 1, close - open - 1) + '|';
        start = end + 1;
    }
    return filter;
}

} // namespace

std::unique_ptr<ChartDialog> ExportDialog::make(
    HWND owner, RBaseEnt& chart, std::shared_ptr<ExportRequest> request)
{
    return std::make_unique<ExportDialog>(owner, chart, std::move(request));
}

// The base is built before m_request, so firstChoices reads the request before it is moved from.
ExportDialog::ExportDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<ExportRequest> request)
    : FormDialog(chart, 127, 300, kRows, firstChoices(chart, *request)), m_request(std::move(request))
{
    Create(owner, LoadString(Text::ExportCaption) + shortTitle(chart));
}

void ExportDialog::OnChange(const ExportChoices& before)
{
    bringInLine(m_choices);
    // With the same unit the edits may hold new input, which is read. With a new unit their texts
    // still belong to the old one, so they are rewritten from the kept size.
    if (m_choices.unit == before.unit)
        keepMeasures(m_choices);
    else
        showMeasures(m_choices);
}

void ExportDialog::OnItem(int id)
{
    // The host may end the chart while a question is open. Chart and dialog live until this is over.
    const std::shared_ptr<RBaseEnt> chart = m_chart.shared_from_this();
    FormDialog::OnItem(id);
    // The name field opens the file dialog just as the button does.
    if (id == BROWSE || id == FILE_NAME)
        Browse();
    else if (id == IDOK)
        Accept();
}

void ExportDialog::Browse()
{
    const ExportFormat& format = formatOf(m_choices);
    // Works on a copy, so a cancelled dialog leaves the chosen name alone. The window is tested
    // afterwards because it may be gone by the time the question closes.
    std::string path = m_choices.file;
    if (!ChooseSaveFile(GetSafeHwnd(), fileFilter(format.fileTypes).c_str(), format.extension, path) ||
        !IsWindow(GetSafeHwnd()))
        return;
    m_choices.file = path;
    ShowChoices();
}

void ExportDialog::Accept()
{
    const auto wrong = wrongSize(m_choices);
    // A wrong size is reported ahead of a missing name, and the focus then goes to the control
    // that can mend it. The dialog stays open.
    const bool isSizeWrong = wrong != Text::None;
    const bool needsName = goesToFile(m_choices) && m_choices.file.empty();
    if (isSizeWrong || needsName) {
        MessageBox(GetSafeHwnd(), LoadString(isSizeWrong ? wrong : Text::FileNameNeeded), "Error",
            Buttons::Ok, Icon::Warning);
        if (IsWindow(GetSafeHwnd()))
            SetFocus(Item(isSizeWrong ? WIDTH : BROWSE));
        return;
    }
    *m_request = m_choices;
    // The lambda holds its own share of the request and gets the chart as an argument, so it needs
    // nothing from this dialog when it runs.
    Finish([request = m_request](RBaseEnt& target) { target.Export(*request); });
}
