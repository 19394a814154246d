#pragma once

#include "containers/DataArray.h"
#include "containers/HotSpotArray.h"
#include "entity/Backgrounds.h"
#include "entity/GdiCache.h"
#include "entity/LabelSpace.h"
#include "entity/PictureLayers.h"

#include <array>
#include <string>
#include <string_view>
#include <vector>

class RBaseEnt;

/// One sample of a plotting method, as legend entries and table cells show it.
struct MethodSample {
    int code = 0;
    COLORREF color = 0;
    int showSymbol = 0;
    int pointType = 0;
    int hatched = 0;
    int hatch = 0;
    COLORREF lineColor = 0;
    int cellWidth = 0;
    int threeD = 0;
    int shadow = 0;
    /// Table annotation that holds it, -1 for the legend
    int table = -1;
};

/// Width of a sample beside a text with characters of that width.
int sampleWidth(const RBaseEnt& chart, int code, int charWidth, bool withSymbol);

/// A frame around an area and what fills it.
struct Panel {
    /// 0 graph, 1 table; 4 and 5 the same without filling; 6 as 4 without shadow
    int type = 0;
    RECT rect;
    /// Table annotation that brings its own colors and border, -1 for none
    int table = -1;
    bool outline = true;
    bool frame = true;
};

/// The next of the colors that subsets take in turn, the first one at 0.
COLORREF nextSubsetColor(const RBaseEnt& chart, int& cycle);

/// A desk with a gradient or bitmap lies below the picture. Others cover what is drawn beyond the plotting
/// area.
bool isDeskBelowPicture(const RBaseEnt& chart);

/// What a picture is drawn on, with all that drawing changes: pens and brushes, the places that labels have
/// taken, and the hot spots, which gestures read afterwards. A drawing step gets it beside a
/// chart that it only reads.
class Canvas {
public:
    explicit Canvas(RBaseEnt& chart);
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    /// Starts a picture for the screen, or an export.
    void Begin(bool forExport);

    bool isExport() const { return layers.isExport(); }
    /// Where a step draws.
    HDC target(Layer which) const { return layers.context(which); }

    /// Asks the host to replace an axis label; kind as in DVLABEL.
    void OfferLabel(int kind, int axis, double value, std::string& text);

    void SetTextColorTracked(HDC dc, COLORREF color);
    /// Only the effect below the text; true when there is one. The caller draws the text itself.
    bool TextOutShadowed(HDC dc, int x, int y, std::string_view text);
    bool TextOutShadowedColor(HDC dc, COLORREF color, int x, int y, std::string_view text);

    void DrawPanel(const Panel& panel, HDC dc);
    /// The same straight onto a context, without areas below the picture.
    void DrawTablePanel(const Panel& panel, HDC dc) const;
    void FillDeskAroundGraph(const RECT& rect, const RECT* second);
    /// Around x, between one and two text heights above y.
    void DrawPlottingMethodSample(HDC dc, int x, int y, const MethodSample& sample);
    /// A bar shaded from its edges to its middle; false when it was drawn plainly.
    bool Draw3DBar(HDC dc, const RECT& rect, COLORREF color) const;

    PictureLayers layers;
    GdiCache gdi;
    LabelSpace labels;
    Backgrounds backgrounds;

    // Each picture has its own.
    CHotSpotArray hsLegend;     ///< legend entries, row labels of the data table
    CHotSpotArray hsShapes;     ///< labels of categories and slices
    CHotSpotArray hsData;       ///< data points, annotations, table cells
    CHotSpotArray hsTitles;     ///< titles and axis labels
    CHotSpotArray hsAxisLabels; ///< axes and separators
    /// Values of the axis labels that own a hot spot
    std::vector<double> dGridLabelValues;

    /// Coefficients of the last fits, ten for each subset
    std::array<double, 140> fitCoefficients{};
    NCUIntArray naSubset3DBar; ///< subsets whose bars were drawn shaded in this pass
    COLORREF crTextColor = 0;

private:
    const RBaseEnt& m_chart;
    RBaseEnt& m_host; ///< only to ask its host
};

/// Whether texts have a shadow, which hosts can keep for bold ones.
bool isShadowed(const RBaseEnt& chart, bool isBold);
/// The same for texts in the label font.
bool areLabelsShadowed(const RBaseEnt& chart);
