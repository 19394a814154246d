/*
 * Brings a chart's settings into their ranges and derives from them what drawing needs.
 * Reinitialize repairs shared settings and counts and sets readyToDraw, which stays 0 when the
 * data would be too large. ReinitializeCustoms repairs cursors and precision, then puts the user's
 * or the host's copy in force and computes font weights and the value format. OnCreate runs the
 * former before the window's default handling and loads the cursors that the latter falls back on.
 */
#include "base/Debug.h"
#include "entity/Customs.h"
#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>

namespace {

void cutTo(CLabelArray& labels, int count)
{
    if (labels.GetSize() > count)
        labels.SetSize(count);
}

bool isMouseCursor(std::int32_t setting)
{
    return (setting >= 0 && setting <= 11) || IsHandle(setting, HandleKind::Cursor);
}

} // namespace

int RBaseEnt::Reinitialize()
{
    for (int* shadows : {&nDataShadows, &nUserDataShadows})
        if (*shadows != 0 && *shadows != 2)
            *shadows = 1;
    if (szHelpFile.empty())
        szHelpFile = "talvorin.hlp";
    if (nInteractionMode < 0 || nInteractionMode > 3)
        nInteractionMode = 1;
    // Larger texts would have no place in any picture.
    constexpr float LARGEST = 100;
    // The negated test also catches NaN, which would slip through a plain check for values below 0
    // or above 100.
    for (float* factor :
        {&fBaseTextScale, &fTitleTextScale, &fAxisTitleTextScale, &fLabelTextScale, &fLegendTextScale,
            &fDataTableTextScale, &fTopLineTextScale, &fBottomLineTextScale, &fPromptTextScale})
        if (!(*factor >= 0 && *factor <= LARGEST))
            *factor = 1;
    for (int* margin : {&nLeftMargin, &nTopMargin, &nRightMargin, &nBottomMargin})
        *margin = usableMargin(*margin);
    nPoints = std::max(nPoints, 1);
    nSubsets = std::max(nSubsets, 1);
    if (nObjectType != DVOT_GRAPH && nObjectType != DVOT_SGRAPH &&
        std::ranges::any_of(tables,
            [this](const TableAnnotation& table) { return table.isShown(*this) && !table.isAroundChart(); }))
        debugMessage(DebugMessage::TableNotShown);

    reinitPending = 0;
    imageResetPending = 1;
    readyToDraw = 0;
    // Both counts are at least 1 by now, so the casts cannot turn a negative count into a huge
    // one. On failure the label arrays keep their old counts.
    if (static_cast<std::size_t>(nSubsets) * static_cast<std::size_t>(nPoints) >
        MAX_ARRAY_BYTES / sizeof(float)) {
        debugMessage(DebugMessage::InvalidData);
        return 0;
    }
    readyToDraw = 1;

    cutTo(szaSubsetLabels, nSubsets);
    szaSubsetLabels.nLabelCount = nSubsets;
    szaSubsetLabels.szDefaultSubsetPrefix = "Subset ";
    if (nObjectType == DVOT_GRAPH)
        cutTo(szaPointLabels, nPoints);
    szaPointLabels.nLabelCount = nPoints;
    return 1;
}

int RBaseEnt::ReinitializeCustoms()
{
    // States and hosts bring handles of cursors that may be gone.
    const struct {
        std::int32_t& setting;
        std::int32_t standard;
    } cursors[] = {
        {nDefaultMouseCursor, 1},
        {nZoomMouseCursor, hCursor1581},
        {nZoomTooSmallMouseCursor, hCursor1582},
        {nHotSpotMouseCursor, hCursor1580},
        {nDragMouseCursor, 11},
    };
    // The entries refer to the settings themselves, so this writes back into them. 0 passes
    // isMouseCursor and therefore needs its own test.
    for (const auto& cursor : cursors)
        if (cursor.setting == 0 || !isMouseCursor(cursor.setting))
            cursor.setting = cursor.standard;

    reinitPending = 0;
    // A negative percentage counts as a huge one.
    nGraphAnnotationTextSize =
        nGraphAnnotationTextSize < 0 ? 500 : std::clamp(nGraphAnnotationTextSize, 20, 500);
    int& precision = nUserSetActive ? nUserDataPrecision : nDataPrecision;
    if (precision < 0 || precision > 7)
        precision = 1;

    // The weights below read the active values, so they have to follow this copying.
    putInForce(settings(), nUserSetActive ? CustomsCopy::User : CustomsCopy::Primary, inForce());
    nActiveFixedFonts = nFixedFonts;
    nWidestPointLabel.fill(-1);
    // Style 1 turns the symbols off, other nonzero styles turn them on, and 0 keeps the last
    // choice.
    if (nActiveViewingStyle != 0)
        nMonoWithSymbols = nActiveViewingStyle != 1;
    nMainTitleWeight = nActiveMainTitleBold ? 800 : 400;
    nSubTitleWeight = nActiveSubTitleBold ? 800 : 400;
    nLabelWeight = nActiveLabelBold ? 800 : 400;
    // A precision of 2 gives "%.2f"; an invalid 9 has become 1 above and gives "%.1f".
    szValueFormat = "%." + std::to_string(precision) + "f";
    return 1;
}

int RBaseEnt::OnCreate()
{
    Reinitialize();
    if (Default() == -1) {
        debugMessage(DebugMessage::ErrorCreatingObject);
        return -1;
    }
    hCursor1580 = nHotSpotMouseCursor = LoadCursor(1580);
    hCursor1581 = nZoomMouseCursor = LoadCursor(1581);
    hCursor1582 = nZoomTooSmallMouseCursor = LoadCursor(1582);
    return 0;
}
