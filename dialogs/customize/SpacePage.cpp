/*
 * Prepares a 3-D graph's separate settings before a page edits them, so that switching between the
 * two copies doesn't alter what is seen. With nCustomizePrimary set, the values now shown are
 * written to the copy that will be changed; otherwise the base class does the work.
 */
#include "dialogs/customize/SpacePage.h"

#include "base/Scope.h"
#include "kinds/graph3d/SGraph3D.h"

namespace {

using S = EntitySettings;
using G = SGraph3D;

// Runs one assignment for each Customs type in the list, from left to right.
template <class... Settings>
void storeShown(RBaseEnt& chart)
{
    ((Settings::changed(chart) = Settings::shown(chart)), ...);
}

} // namespace

void SpacePage::StartCustoms()
{
    if (m_chart.nCustomizePrimary) {
        storeShown<Customs<&S::nViewingStyle, &S::nUserViewingStyle>,
            Customs<&S::nFontSize, &S::nUserFontSize>, Customs<&S::nDataPrecision, &S::nUserDataPrecision>,
            Customs<&S::nShowAnnotations, &S::nUserShowAnnotations>,
            Customs<&G::nGridLineControl, &G::nUserGridLineControl, G>>(m_chart);
        if (m_methods == Methods::Kept)
            storeShown<Customs<&G::nPlottingMethod, &G::nUserPlottingMethod, G>,
                Customs<&G::nComparisonPlottingMethod, &G::nUserComparisonPlottingMethod, G>>(m_chart);
        return;
    }
    // These graphs have no data table: its colors are none of theirs.
    S& settings = m_chart.settings();
    // Each guard takes a color's present value and puts it back at the end of the function. They
    // have to be named locals, so that they outlive the base call below and undo what it writes to
    // the table colors.
    const Substituted fore{settings.dwUserTableForeColor, settings.dwUserTableForeColor};
    const Substituted back{settings.dwUserTableBackColor, settings.dwUserTableBackColor};
    const Substituted monoFore{settings.dwUserMonoTableForeColor, settings.dwUserMonoTableForeColor};
    const Substituted monoBack{settings.dwUserMonoTableBackColor, settings.dwUserMonoTableBackColor};
    CustomizePage::StartCustoms();
}
