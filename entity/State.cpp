/*
 * Turns a chart into bytes and back. A state is a fixed part, made of a format id, a version and
 * the fields of kFields, followed where needed by an own part with its mark, length and bytes.
 * Serialize handles both parts in both directions, and the version that readHeader puts into the
 * archive decides how far loading goes. storeState and loadState wrap it for plain memory and turn
 * exceptions into false; loadState also repairs counts that the data cannot bear out.
 * SerializeToFile and SerializeToMemory write a whole state behind a container header.
 */
#include "entity/State.h"
#include "entity/StateTable.h"

#include <algorithm>
#include <vector>

namespace {

/// Marks the beginning of a state; the oldest states begin without one.
using FormatId = std::array<std::uint8_t, 16>;
// Differs from FORMAT_ID_OLD in the last byte alone, 0xF5 against 0xF4, so comparing fewer than
// all sixteen bytes would mix up the two.
constexpr FormatId FORMAT_ID_CURRENT = {
    0xB0, 0x8C, 0x6D, 0xEA, 0x0E, 0x95, 0xD2, 0x11, 0xA0, 0x44, 0x00, 0xA0, 0xCC, 0x23, 0x20, 0xF5};
constexpr FormatId FORMAT_ID_OLD = {
    0xB0, 0x8C, 0x6D, 0xEA, 0x0E, 0x95, 0xD2, 0x11, 0xA0, 0x44, 0x00, 0xA0, 0xCC, 0x23, 0x20, 0xF4};

/// The canvas belongs to the picture on screen, which loading does not change.
void exchangeCanvas(CArchive& ar, RBaseEnt& chart)
{
    // Storing writes the real size. Loading reads into these copies and drops them, but it has to
    // read them, or the fields that follow would be taken from the wrong place.
    std::int32_t width = chart.nCanvasWidth;
    std::int32_t height = chart.nCanvasHeight;
    exchange(ar, width);
    exchange(ar, height);
}

// With the member as a template argument, each instance is a plain function with the signature of
// exchangeCanvas and fits into the same table.
template <auto list>
void labels(CArchive& ar, RBaseEnt& chart)
{
    (chart.*list).Serialize(ar, true);
}

using C = RBaseEnt;
constexpr auto WHOLE = StatePart::WholeOnly;

// The table holds no names, so a value is known by its place alone: moving, removing or retyping
// an entry makes states already saved unreadable from there on. The data arrays come before
// nSubsets and nPoints, so the counts are not yet known while the arrays are read.
constexpr StateField<C> kFields[] = {{&C::faXData, 0, WHOLE}, {&C::faYData, 0, WHOLE},
    {&C::faZData, 0, WHOLE}, {&C::nPrintOrientation}, {&C::nFirstSubsetShown}, {&C::nScrollingSubsets},
    {&C::nUserScrollingSubsets}, {&C::nCustomizeAllowed}, {&C::nMaximizeAllowed}, {&C::nExportAllowed},
    {&C::nPopupMenuAllowed}, {&C::nInteractionMode}, {&C::nMonoWithSymbols}, {&C::nFontSize},
    {&C::nUserFontSize}, {&C::nDataPrecision}, {&C::nUserDataPrecision}, {&C::nReserved2160},
    {&C::nDataShadows}, {&C::nUserDataShadows}, {&C::bUserCustomized}, {&C::nPageWidth}, {&C::nPageHeight},
    {&C::rcPagePosition}, {exchangeCanvas}, {&C::nSubsets}, {&C::nPoints}, {&C::nCachedBitmapUsed},
    {&C::szMainTitle}, {&C::szSubTitle}, {labels<&C::szaPointLabels>, 0, WHOLE},
    {labels<&C::szaSubsetLabels>, 0, WHOLE}, {&C::dwaSubsetColors}, {&C::dwaMonoSubsetColors},
    {&C::nUserSetActive}, {&C::nViewingStyle}, {&C::nUserViewingStyle},

    {&C::szMainTitleFont}, {&C::nMainTitleBold}, {&C::nMainTitleItalic}, {&C::nMainTitleUnderline},
    {&C::szUserMainTitleFont}, {&C::nUserMainTitleBold}, {&C::nUserMainTitleItalic},
    {&C::nUserMainTitleUnderline}, {&C::szSubTitleFont}, {&C::nSubTitleBold}, {&C::nSubTitleItalic},
    {&C::nSubTitleUnderline}, {&C::szUserSubTitleFont}, {&C::nUserSubTitleBold}, {&C::nUserSubTitleItalic},
    {&C::nUserSubTitleUnderline}, {&C::szLabelFont}, {&C::nLabelBold}, {&C::nLabelItalic},
    {&C::nLabelUnderline}, {&C::szUserLabelFont}, {&C::nUserLabelBold}, {&C::nUserLabelItalic},
    {&C::nUserLabelUnderline}, {&C::szTableFont}, {&C::szUserTableFont}, {&C::nStateReserved1},

    {&C::dwMonoGraphForeColor}, {&C::dwMonoGraphBackColor}, {&C::dwMonoTableForeColor},
    {&C::dwMonoTableBackColor}, {&C::dwMonoDeskBackColor}, {&C::dwMonoDeskForeColor}, {&C::dwMonoShadowColor},
    {&C::dwGraphForeColor}, {&C::dwGraphBackColor}, {&C::dwTableForeColor}, {&C::dwTableBackColor},
    {&C::dwDeskBackColor}, {&C::dwDeskForeColor}, {&C::dwShadowColor}, {&C::dwUserMonoGraphForeColor},
    {&C::dwUserMonoGraphBackColor}, {&C::dwUserMonoTableForeColor}, {&C::dwUserMonoTableBackColor},
    {&C::dwUserMonoDeskBackColor}, {&C::dwUserMonoDeskForeColor}, {&C::dwUserMonoShadowColor},
    {&C::dwUserGraphForeColor}, {&C::dwUserGraphBackColor}, {&C::dwUserTableForeColor},
    {&C::dwUserTableBackColor}, {&C::dwUserDeskBackColor}, {&C::dwUserDeskForeColor}, {&C::dwUserShadowColor},

    {&C::nSubsetLabelHotSpots}, {&C::nPointLabelHotSpots}, {&C::nPlotAreaHotSpots}, {&C::nDataTableHotSpots},
    {&C::nDataHotSpots}, {&C::nDoubleClickShowsValues}, {&C::nMarkDataPoints}, {&C::nUserMarkDataPoints},
    {&C::nReserved2616}, {&C::nShowAnnotations}, {&C::nUserShowAnnotations}, {&C::nAnnotationsInFront},
    {&C::nAnnotationsPresent}, {&C::nMaxAxisAnnotationRows}, {&C::nReserved3203}, {&C::nUserReserved3203},
    {&C::nGraphAnnotationsAlwaysShown}, {&C::nGraphAnnotationTextSize}, {&C::nGraphAnnotationHotSpots},
    {&C::dwaGraphAnnotationColors, 0, WHOLE}, {&C::naGraphAnnotationTypes, 0, WHOLE},
    {&C::szaGraphAnnotationTexts, 0, WHOLE}, {&C::szaLegendLineTexts, 0, WHOLE},
    {&C::naLegendSubsets, 0, WHOLE}, {&C::naLegendLineTypes, 0, WHOLE}, {&C::daGraphAnnotationX, 0, WHOLE},
    {&C::daGraphAnnotationY, 0, WHOLE}, {&C::dwaLegendLineColors, 0, WHOLE}, {&C::szaTopLines, 0, WHOLE},
    {&C::szaBottomLines, 0, WHOLE},

    {&C::nCursorMode}, {&C::nCursorSubset}, {&C::nCursorPoint}, {&C::nCursorSubsetPos}, {&C::nCursorPointPos},
    {&C::nPromptContent}, {&C::nPromptShown}, {&C::nMouseMovesCursor}, {&C::nCursorPageStep},
    {&C::nFocusFrameShown}, {&C::fBaseTextScale}, {&C::fTitleTextScale}, {&C::nSubsetMajor},
    {&C::nReserved2638}};

/// Finds out how the state begins, and leaves the archive at its first item.
void readHeader(CArchive& ar, std::uint32_t& loadedVersion)
{
    const std::uint64_t start = ar.GetFile().GetPosition();
    FormatId id{};
    // The id and version take 16 + 4 = 20 bytes. With fewer left nothing is read, and the state is
    // treated as one without an id.
    if (ar.BytesLeft() >= id.size() + sizeof loadedVersion) {
        ar.Read(id.data(), id.size());
        ar >> loadedVersion;
    }
    if (id == FORMAT_ID_CURRENT) {
        ar.version = loadedVersion;
    } else if (id == FORMAT_ID_OLD) {
        ar.version = FORGOTTEN_VERSION;
    } else {
        // Here the caller's loadedVersion may hold bytes that belong to the first item. Ask
        // ar.version, not that number, how to read the state.
        ar.version = 0;
        ar.GetFile().Seek(start);
    }
}

/// Stands between a state as all programs know it and what only this library saves.
constexpr FormatId OWN_PART_ID = {
    0x9D, 0x41, 0xE7, 0x5B, 0xC2, 0x38, 0x4F, 0x16, 0xA3, 0x6A, 0x91, 0xF4, 0x0C, 0x7E, 0xD5, 0x2B};

/// Most charts need none: other programs find nothing in their states that they don't know.
void writeOwnPart(CArchive& ar, RBaseEnt& chart, bool partial)
{
    // The fields go to memory first because their length stands before them, and because only the
    // finished bytes tell whether the part is needed. 100 bytes of fields add 16 + 4 + 100 = 120
    // to the state.
    CMemFile memory;
    CArchive fields(memory, CArchive::Mode::Storing);
    exchangeSavedFields(fields, chart, partial);
    const std::span<const std::byte> bytes = memory.bytes();
    if (saysNothing(bytes))
        return;
    ar.Write(OWN_PART_ID.data(), OWN_PART_ID.size());
    ar << static_cast<std::uint32_t>(bytes.size());
    ar.Write(bytes.data(), bytes.size());
}

/// Leaves alone what follows a state and does not begin with the mark.
std::vector<std::byte> readOwnPart(CArchive& ar)
{
    const std::uint64_t start = ar.GetFile().GetPosition();
    FormatId id{};
    const auto held = std::span(id).first(std::min<std::size_t>(id.size(), ar.BytesLeft()));
    ar.Read(held.data(), held.size());
    // A mark cut short counts as a mark. If just its first five bytes are left, they match and the
    // size below finds no data, so a state cut off there is not taken for one without an own part.
    if (held.empty() || !std::ranges::equal(held, std::span(OWN_PART_ID).first(held.size()))) {
        ar.GetFile().Seek(start);
        return {};
    }
    std::uint32_t size = 0;
    ar >> size;
    // Checked before the vector is made, so that a damaged length of some billions does not ask
    // for that much memory.
    if (size > ar.BytesLeft())
        throw CArchiveException(CArchiveException::Cause::EndOfData);
    std::vector<std::byte> fields(size);
    ar.Read(fields.data(), fields.size());
    return fields;
}

/// What other programs expect before a state that they take from a file or the clipboard.
void writeContainerHeader(CArchive& ar, std::size_t length)
{
    ar << std::uint32_t{65536} << std::uint32_t{3175} << std::uint32_t{3175} << std::uint32_t{96};
    // The header takes 4 * 4 + 2 + 1 + 4 = 23 bytes. The types written here fix these widths; a
    // wider one would move the state behind it.
    ar << std::uint16_t{0} << std::uint8_t{1} << static_cast<std::uint32_t>(length);
}

void writeContainer(RBaseEnt& chart, CFile& file)
{
    // The header needs the length of the state, which is known once it is written. If the chart
    // throws while storing, nothing has reached the file yet.
    CMemFile state;
    CArchive stateArchive(state, CArchive::Mode::Storing);
    chart.Serialize(stateArchive, false);
    CArchive ar(file, CArchive::Mode::Storing);
    writeContainerHeader(ar, state.bytes().size());
    ar.Write(state.bytes().data(), state.bytes().size());
}

bool exchangeState(RBaseEnt& chart, bool partial, CFile& file, CArchive::Mode mode)
{
    try {
        CArchive archive(file, mode);
        chart.Serialize(archive, partial);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

} // namespace

bool storeState(RBaseEnt& chart, bool partial, CMemFile& memory)
{
    return exchangeState(chart, partial, memory, CArchive::Mode::Storing);
}

bool loadState(RBaseEnt& chart, bool partial, std::span<const std::byte> state)
{
    // The data of a partial state are those that the chart has, and so are their counts where it claims
    // others without measure.
    const int subsets = partial ? chart.nSubsets : 1;
    const int points = partial ? chart.nPoints : 1;
    CMemFile memory(state);
    const bool loaded = exchangeState(chart, partial, memory, CArchive::Mode::Loading);
    // Asked even after a failed load, as the counts may have been read before the fault. A whole
    // state with impossible counts falls back to one subset of one point, a partial one to the
    // counts from before.
    const bool isCredible = chart.HasCredibleCounts();
    if (!isCredible) {
        chart.nSubsets = subsets;
        chart.nPoints = points;
    }
    // Labels may still be counted as they were before the counts last changed, but not without measure.
    constexpr int FEW = 10'000;
    // The pairs copy the counts, so this has to follow the repair above. With 2 labels and 3
    // subsets, a label count of 50000 becomes 10000, while 500 stays.
    for (const auto& [labels, count] :
        {std::pair(&chart.szaSubsetLabels, chart.nSubsets), std::pair(&chart.szaPointLabels, chart.nPoints)})
        labels->nLabelCount = std::min(labels->nLabelCount, std::max({labels->GetSize(), count, FEW}));
    return loaded && isCredible;
}

// Takes the longer of the x and y data as the number of cells. The length of faZData does not
// count.
bool RBaseEnt::HasCredibleCounts() const
{
    return CountsFit(std::max(faXData.GetSize(), faYData.GetSize()), 1'000'000);
}

// Without data, 100 subsets of 10000 points just fit into 1000000 empty cells, and 100 of 10001 do
// not. More than 100000 subsets need at least as many cells of data. Counts below 1 are taken as
// 1.
bool RBaseEnt::CountsFit(std::int64_t cells, std::int64_t emptyCells) const
{
    constexpr std::int64_t EMPTY_SUBSETS = 100'000; // each costs as much as many empty points
    // In 64 bits the product below cannot overflow, however large the two int counts are.
    const std::int64_t subsets = std::max(nSubsets, 1);
    return subsets <= std::max(cells, EMPTY_SUBSETS) &&
           subsets * std::max(nPoints, 1) <= std::max(cells, emptyCells);
}

void RBaseEnt::Serialize(CArchive& ar, bool partial)
{
    SerializeFixedPart(ar, partial);
    if (ar.IsStoring())
        return writeOwnPart(ar, *this, partial);
    if (ar.version == FORGOTTEN_VERSION)
        return;
    const std::vector<std::byte> part = readOwnPart(ar);
    CMemFile memory{std::span(part)};
    CArchive fields(memory, CArchive::Mode::Loading);
    // The new archive does not take over the version of ar. The own part is read as the current
    // version even behind a fixed part that is older.
    fields.version = STATE_VERSION;
    exchangeSavedFields(fields, *this, partial);
}

void RBaseEnt::SerializeFixedPart(CArchive& ar, bool partial)
{
    if (ar.IsStoring()) {
        ar.Write(FORMAT_ID_CURRENT.data(), FORMAT_ID_CURRENT.size());
        ar << STATE_VERSION;
        return exchangeFields<kFields>(ar, *this, partial);
    }
    readHeader(ar, nLoadedVersion);
    // Leaves before anything below is emptied, so a state with the old id changes nothing in the
    // chart but nLoadedVersion.
    if (ar.version == FORGOTTEN_VERSION)
        return;
    // The host's menu items belong to the host, not to the chart that comes in.
    szaHostItemTexts.RemoveAll();
    for (NCUIntArray* states : {&naHostItemLocations, &naHostItemEnableStates, &naHostItemCheckStates})
        states->RemoveAll();
    canvas.backgrounds.ForgetBitmaps();
    nCachedBitmapOutdated = 1;
    // -1 is no value of LegendStyle, whose numbers begin at 0, so no style remembered from the
    // chart before is carried into this one.
    nSavedLegendStyle = m_savedLegendInsideMode = -1;
    exchangeFields<kFields>(ar, *this, partial);
}

// Returns 0 when the target cannot be opened or writing throws. Commit is reached only after the
// whole container has been written, and its result is the answer.
int RBaseEnt::SerializeToFile(const char* file)
{
    FileReplacement target(file);
    if (!target.IsOpen())
        return 0;
    try {
        writeContainer(*this, target.file());
    } catch (const std::exception&) {
        return 0;
    }
    return target.Commit();
}

// Unlike SerializeToFile it lets exceptions through to the caller; 1 is the only value it returns.
int RBaseEnt::SerializeToMemory(CMemFile& memory)
{
    writeContainer(*this, memory);
    return 1;
}
