#pragma once

#include "base/IntlSettings.h"
#include "interface/ChartRegistry.h"
#include "platform/app.h"

/// What all charts of the process share. It starts with the first chart and ends when the library is
/// unloaded, together with the charts that hosts have left behind.
class Library : public CWinApp {
public:
    static Library& get();

    bool InitInstance() override;
    int ExitInstance() override;

    ChartRegistry charts;
    /// How the user's region writes numbers and dates; each new chart gets a copy.
    IntlSettings intl;
    /// Of the fonts of new charts, or 0 for their own default
    int characterSet = 0;

private:
    void readTexts();
};
