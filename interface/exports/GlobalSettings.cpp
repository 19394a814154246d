/*
 * Copies the settings record of a host into a chart and back. Three tables pair the fields of the
 * record with those of the chart and drive both directions, so a new row is at once taken and
 * given. Titles, table fonts and the page rectangle have no table and must be kept alike in both
 * functions by hand. Texts pass through helpers that keep to the fixed size of the record's
 * fields. The calls at the end do nothing but answer 1.
 */
#include "containers/LabelArray.h"
#include "interface/HostCall.h"
#include "interface/properties/Rules.h"

#include <algorithm>
#include <cstddef>
#include <cstring>
#include <string_view>

namespace {

// Leaves at most 47 bytes for the text itself.
constexpr std::size_t kTextSize = 48; // with the zero at its end

// Pointers to members, so that a table can name a field without having a record or a chart at
// hand.
template <class Value>
using HostField = Value DVGLOBAL::*;
template <class Value>
using ChartField = Value EntitySettings::*;

// Each row is copied on its own, so the order has no meaning. The type of the member pointers
// keeps out fields that are not plain integers.
constexpr struct {
    HostField<int32_t> host;
    ChartField<int> chart;
} kIntegers[] = {
    {&DVGLOBAL::subsets, &EntitySettings::nSubsets},
    {&DVGLOBAL::points, &EntitySettings::nPoints},
    {&DVGLOBAL::monowithsymbols, &EntitySettings::nMonoWithSymbols},
    {&DVGLOBAL::printorientation, &EntitySettings::nPrintOrientation},
    {&DVGLOBAL::cachedbitmapused, &EntitySettings::nCachedBitmapUsed},
    {&DVGLOBAL::reserved2160, &EntitySettings::nReserved2160},
    {&DVGLOBAL::datashadows, &EntitySettings::nDataShadows},
    {&DVGLOBAL::customizeallowed, &EntitySettings::nCustomizeAllowed},
    {&DVGLOBAL::exportallowed, &EntitySettings::nExportAllowed},
    {&DVGLOBAL::maximizeallowed, &EntitySettings::nMaximizeAllowed},
    {&DVGLOBAL::popupmenuallowed, &EntitySettings::nPopupMenuAllowed},
    {&DVGLOBAL::interactionmode, &EntitySettings::nInteractionMode},
    {&DVGLOBAL::pagewidth, &EntitySettings::nPageWidth},
    {&DVGLOBAL::pageheight, &EntitySettings::nPageHeight},
    {&DVGLOBAL::usersetactive, &EntitySettings::nUserSetActive},
    {&DVGLOBAL::viewingstyle, &EntitySettings::nViewingStyle},
    {&DVGLOBAL::userviewingstyle, &EntitySettings::nUserViewingStyle},
    {&DVGLOBAL::precision, &EntitySettings::nDataPrecision},
    {&DVGLOBAL::userprecision, &EntitySettings::nUserDataPrecision},
    {&DVGLOBAL::fontsize, &EntitySettings::nFontSize},
    {&DVGLOBAL::userfontsize, &EntitySettings::nUserFontSize},
    {&DVGLOBAL::subsetlabelhotspots, &EntitySettings::nSubsetLabelHotSpots},
    {&DVGLOBAL::pointlabelhotspots, &EntitySettings::nPointLabelHotSpots},
};

// The place of a chart field in its row is the index in the host's array, so all four rows must
// keep the same order: desk back and fore, shadow, graph fore and back, table fore and back. Index
// 2 of color, for example, is dwShadowColor. Swapped entries would still compile and exchange two
// colors for the host.
constexpr struct {
    HostField<uint32_t[7]> host;
    ChartField<COLORREF> chart[7];
} kColors[] = {
    {&DVGLOBAL::mono, {&EntitySettings::dwMonoDeskBackColor, &EntitySettings::dwMonoDeskForeColor,
                          &EntitySettings::dwMonoShadowColor, &EntitySettings::dwMonoGraphForeColor,
                          &EntitySettings::dwMonoGraphBackColor, &EntitySettings::dwMonoTableForeColor,
                          &EntitySettings::dwMonoTableBackColor}},
    {&DVGLOBAL::usermono,
        {&EntitySettings::dwUserMonoDeskBackColor, &EntitySettings::dwUserMonoDeskForeColor,
            &EntitySettings::dwUserMonoShadowColor, &EntitySettings::dwUserMonoGraphForeColor,
            &EntitySettings::dwUserMonoGraphBackColor, &EntitySettings::dwUserMonoTableForeColor,
            &EntitySettings::dwUserMonoTableBackColor}},
    {&DVGLOBAL::color,
        {&EntitySettings::dwDeskBackColor, &EntitySettings::dwDeskForeColor, &EntitySettings::dwShadowColor,
            &EntitySettings::dwGraphForeColor, &EntitySettings::dwGraphBackColor,
            &EntitySettings::dwTableForeColor, &EntitySettings::dwTableBackColor}},
    {&DVGLOBAL::usercolor, {&EntitySettings::dwUserDeskBackColor, &EntitySettings::dwUserDeskForeColor,
                               &EntitySettings::dwUserShadowColor, &EntitySettings::dwUserGraphForeColor,
                               &EntitySettings::dwUserGraphBackColor, &EntitySettings::dwUserTableForeColor,
                               &EntitySettings::dwUserTableBackColor}},
};

// One row for each font that has a face and three style flags. The table fonts have only a face in
// the record and are therefore copied outside this table.
constexpr struct {
    HostField<DVFONT> host;
    ChartField<CString> face;
    ChartField<int> bold, italic, underline;
} kFonts[] = {
    {&DVGLOBAL::maintitlefont, &EntitySettings::szMainTitleFont, &EntitySettings::nMainTitleBold,
        &EntitySettings::nMainTitleItalic, &EntitySettings::nMainTitleUnderline},
    {&DVGLOBAL::usermaintitlefont, &EntitySettings::szUserMainTitleFont, &EntitySettings::nUserMainTitleBold,
        &EntitySettings::nUserMainTitleItalic, &EntitySettings::nUserMainTitleUnderline},
    {&DVGLOBAL::subtitlefont, &EntitySettings::szSubTitleFont, &EntitySettings::nSubTitleBold,
        &EntitySettings::nSubTitleItalic, &EntitySettings::nSubTitleUnderline},
    {&DVGLOBAL::usersubtitlefont, &EntitySettings::szUserSubTitleFont, &EntitySettings::nUserSubTitleBold,
        &EntitySettings::nUserSubTitleItalic, &EntitySettings::nUserSubTitleUnderline},
    {&DVGLOBAL::labelfont, &EntitySettings::szLabelFont, &EntitySettings::nLabelBold,
        &EntitySettings::nLabelItalic, &EntitySettings::nLabelUnderline},
    {&DVGLOBAL::userlabelfont, &EntitySettings::szUserLabelFont, &EntitySettings::nUserLabelBold,
        &EntitySettings::nUserLabelItalic, &EntitySettings::nUserLabelUnderline},
};

void takeText(CString& chart, const char (&host)[kTextSize], int charset)
{
    // The host's text may fill the whole field without a zero: strnlen stops after 48 bytes and
    // never reads on into the next field. The text is then cut to the 47 bytes that giveText can
    // hand back.
    chart = CutText(TrimmedRight({host, strnlen(host, kTextSize)}), kTextSize - 1, charset);
}

/// Writes the text and its zero.
void giveText(char (&host)[kTextSize], const CString& chart, int charset)
{
    // The limit of 47 keeps the last byte free for the zero.
    const std::string_view kept = CutText(chart, kTextSize - 1, charset);
    // The copy answers the number of bytes written, which is also the index for the zero. A text
    // cut to 47 bytes gets its zero at index 47, the last one; an empty text gets it at index 0.
    host[kept.copy(host, kept.size())] = '\0';
}

void giveTitle(char (&host)[kTextSize], const CString& chart, int charset)
{
    // Clears the whole field first, so nothing of an older, longer title stays behind the new
    // zero. Plain giveText leaves those bytes as they were.
    std::fill(std::begin(host), std::end(host), '\0');
    giveText(host, chart, charset);
}

} // namespace

int32_t DVsetglobal(DVH handle, const DVGLOBAL* settings)
{
    // Checked before the chart is looked up, so a missing record is reported whatever the handle
    // is.
    if (!settings) {
        debugMessage(DebugMessage::NullData);
        return 0;
    }
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Added to the other bits, so that work already pending for the chart is not forgotten.
        chart.reinitPending |= SETTINGS_CHANGED;
        takeText(chart.szMainTitle, settings->maintitle, chart.nCharacterSet);
        takeText(chart.szSubTitle, settings->subtitle, chart.nCharacterSet);
        for (const auto& font : kFonts) {
            // A reference into the record; the face and its flags come from the same row and stay
            // together.
            const DVFONT& host = settings->*font.host;
            takeText(chart.*font.face, host.face, chart.nCharacterSet);
            chart.*font.bold = host.bold;
            chart.*font.italic = host.italic;
            chart.*font.underline = host.underline;
        }
        takeText(chart.szTableFont, settings->tablefont, chart.nCharacterSet);
        takeText(chart.szUserTableFont, settings->usertablefont, chart.nCharacterSet);
        // The loop below overwrites nSubsets, so the old count has to be read before it;
        // takeRecordedCount needs both the old and the new one.
        const int subsets = chart.nSubsets;
        for (const auto& integer : kIntegers)
            chart.*integer.chart = settings->*integer.host;
        // Must come after the loop, when the chart already holds the host's count.
        properties::takeRecordedCount(chart, subsets);
        for (const auto& set : kColors)
            for (std::size_t i = 0; i < std::size(set.chart); ++i)
                chart.*set.chart[i] = static_cast<COLORREF>((settings->*set.host)[i]);
        const DVRECT& page = settings->page;
        // Taken edge by edge, as the record and the chart use different rectangle types.
        chart.rcPagePosition = {page.left, page.top, page.right, page.bottom};
        return 1;
    });
}

int32_t DVgetglobal(DVH handle, DVGLOBAL* settings)
{
    if (!settings) {
        debugMessage(DebugMessage::NullDestination);
        return 0;
    }
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Only given, never taken: DVsetglobal ignores this field, so a record cannot change the
        // kind of a chart.
        settings->type = chart.nObjectType;
        giveTitle(settings->maintitle, chart.szMainTitle, chart.nCharacterSet);
        giveTitle(settings->subtitle, chart.szSubTitle, chart.nCharacterSet);
        for (const auto& font : kFonts) {
            DVFONT& host = settings->*font.host;
            // Writes the face up to its zero and leaves the rest of the host's field alone, in
            // contrast to the titles above.
            giveText(host.face, chart.*font.face, chart.nCharacterSet);
            host.bold = chart.*font.bold;
            host.italic = chart.*font.italic;
            host.underline = chart.*font.underline;
        }
        giveText(settings->tablefont, chart.szTableFont, chart.nCharacterSet);
        giveText(settings->usertablefont, chart.szUserTableFont, chart.nCharacterSet);
        for (const auto& integer : kIntegers)
            settings->*integer.host = chart.*integer.chart;
        // Uses the same rows and indexes as DVsetglobal, so a record that is read and set again
        // puts each color back in its own field.
        for (const auto& set : kColors)
            for (std::size_t i = 0; i < std::size(set.chart); ++i)
                (settings->*set.host)[i] = static_cast<uint32_t>(chart.*set.chart[i]);
        const RECT& page = chart.rcPagePosition;
        settings->page = {page.left, page.top, page.right, page.bottom};
        return 1;
    });
}

// Settings of single kinds as records went out of use before properties came.

int32_t DVsetgraph(DVH, const void*)
{
    // Neither the handle nor the record is looked at here or in the calls below; the records of
    // the get calls stay as the host filled them.
    return 1;
}

int32_t DVgetgraph(DVH, void*)
{
    return 1;
}

int32_t DVsetsgraph(DVH, const void*)
{
    return 1;
}

int32_t DVgetsgraph(DVH, void*)
{
    return 1;
}

int32_t DVsetpiechart(DVH, const void*)
{
    return 1;
}

int32_t DVgetpiechart(DVH, void*)
{
    return 1;
}
