#pragma once

#include "base/IntlSettings.h"
#include "containers/HotSpotArray.h"
#include "entity/CachedPicture.h"
#include "entity/Canvas.h"
#include "entity/DialogSet.h"
#include "entity/InputState.h"
#include "entity/Legend.h"
#include "entity/PendingWork.h"
#include "entity/PictureLayout.h"
#include "entity/PictureTarget.h"
#include "entity/Ruler.h"
#include "entity/ScrollState.h"
#include "entity/Settings.h"
#include "entity/TableAnnotation.h"
#include "entity/TextExport.h"
#include "platform/files.h"
#include "platform/texts.h"
#include "platform/window.h"

#include <array>
#include <cstddef>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

enum class Command : int;
struct MenuItem;

/// Larger texts measure 0, as those of no size.
constexpr int MAX_TEXT_SIZE = 1000;
/// What a text that does not fit is multiplied by, again and again
constexpr double SHRINK = 0.9f;

/// Fonts and sizes of a text to measure.
struct MeasureRequest {
    int height = 0; ///< 1 to MAX_TEXT_SIZE, as the width
    int width = 0;
    int bold = 0;
    int italic = 0;
    int underline = 0;
    std::string_view face{};
    std::string_view text{};
    int extra = 0; ///< characters "X" to add
};

/// Which of the chart's fonts a text is fitted in.
enum class FontSet { MainTitle, SubTitle, Label };

/// Which table annotations a drawing step takes: those in the plotting area, those around the chart, or one.
enum class TableGroup { Inside, Outside, One };

/// A saved setting, as states hold it, that some of them say nothing of: what the last one or a user left in
/// the chart, and what its host had set before.
struct LoadedField {
    std::vector<std::byte> left, ofHost;
};

/// A chart of any kind: its window, its settings and what all kinds share. A kind overrides the virtual
/// operations; the work of each job lies in a class or file of its own beside this one.
///
/// A host may destroy a chart from inside a notification. Its handle and window are gone at once; the object
/// lives until its outermost call has returned, because each call of a host and each message holds a share.
class RBaseEnt : public CWnd,
                 public std::enable_shared_from_this<RBaseEnt>,
                 public EntitySettings,
                 public SettingsInForce,
                 public ScrollState,
                 public PendingWork,
                 public PictureTarget,
                 public PictureLayout,
                 public LegendLayout,
                 public InputState {
public:
    RBaseEnt();
    ~RBaseEnt() override;
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classRBaseEnt;

    // Its parts, so that a call says what it writes.
    EntitySettings& settings() { return *this; }
    SettingsInForce& inForce() { return *this; }
    ScrollState& scrolling() { return *this; }
    PictureLayout& picture() { return *this; }
    LegendLayout& legend() { return *this; }

    // What a kind brings of its own.
    virtual void DrawCursor(HDC, int) {}
    /// Client pixels; the hit goes to stCurrentHotSpot, kind 0 for none.
    virtual int HitTest(int x, int y);
    virtual int BuildImage(PictureFor purpose, SIZE asked);
    /// Builds the picture for the screen, which has a size of its own when none is given.
    int ResetImage(int width = 0, int height = 0) { return BuildImage(PictureFor::Screen, {width, height}); }
    /// Before a picture, and before users go on from what they see: puts in force what changed since the last
    /// picture.
    virtual void SettleSettings();
    /// Users see the wait cursor meanwhile.
    virtual bool IsSlowToDraw() const { return false; }
    /// Finds the places of all that is drawn. False when there is no room, or no scale: then nothing is.
    virtual bool Compose() { return true; }
    /// Changes nothing but the canvas.
    virtual void Draw(Canvas&) const {}
    virtual int PartialResetImage(int, int) { return 1; }
    /// The cached bitmap shows everything but new points. Otherwise asks for a whole picture.
    bool CanDrawOntoPicture();
    virtual int LaunchPopupMenu(int x, int y);
    /// The kind's lines of the popup menu, in their order. Their choices are made before OnPopupMenuCommand.
    virtual std::span<const MenuItem> MenuItems() const;
    /// What a kind adds to a command; the base then applies the change, redraws and tells the host.
    virtual int OnPopupMenuCommand(Command command);
    virtual int LaunchCustomize();
    /// The menu offers the customization dialog at this moment.
    virtual bool CanCustomize() const { return true; }
    /// The pages of the customization dialog in their order, as the properties that switch them on.
    virtual std::vector<int> CustomizePages() const;
    /// Makes the user's copy of all settings what the host's is.
    virtual void StartUserCustoms();
    /// Once after construction; 0 fails the creation.
    virtual int InitDefaults();
    virtual int Reinitialize();
    virtual int ReinitializeCustoms();
    /// What saved states began with; a kind adds its own.
    virtual void SerializeFixedPart(CArchive& ar, bool partial);
    /// Everything that is drawn is sized by the counts of subsets and points. They may exceed the data, but
    /// not without measure.
    virtual bool HasCredibleCounts() const;
    /// Captions of the data types that can be exported as text, three at most; none: there is no such export.
    virtual std::vector<std::string> TextExportTypes() const { return {}; }
    /// The values of one data point in the chosen type: cells of a list, or parts of one table cell.
    virtual std::vector<std::string> TextExportValues(const TextExportRequest&, int, int) const { return {}; }
    virtual std::string TextExportPointLabel(int point) const { return szaPointLabels.GetLabel(point); }
    virtual void ApplyQuickStyle(int style);
    /// The extreme colors behind the data, as far as they are known
    virtual std::vector<COLORREF> GroundOfData() const;
    /// One table again, onto that context, or else the cached picture or the window.
    virtual void DrawTable(int table, HDC dc, Canvas& onto) const;
    /// The values under a client pixel as text; 0 when there are none.
    virtual int GetMousePrompt(POINT, std::string&) { return 0; }
    virtual void MoveCursor(int) {}

    // Image pass. Nothing may draw into the layers outside the two calls.
    void BeginImage(PictureFor purpose, SIZE asked);
    void EndImage();
    void ReleaseImages();
    // Sizes and texts
    int MeasureText(const MeasureRequest& request) const;
    /// The same in any font and size.
    int MeasureTitle(const FontRequest& font, std::string_view text, int extra) const;
    /// Face and style of one of the chart's fonts; the size is the caller's.
    FontRequest FontInForce(FontSet fontSet) const;
    /// Shrinks the cell until the text and `extra` more characters fit.
    void FitFontToWidth(SIZE& cell, int maximum, std::string_view text, int extra, FontSet fontSet) const;
    void ApplyDecimalSeparator(std::string& text) const;
    /// What parts the pieces of a title, the lines of a point label and the columns of a menu text
    TextSeparator textSeparator() const
    {
        return {nTextSeparator ? static_cast<char>(nTextSeparator) : '|', nCharacterSet};
    }
    /// The label font in force, turned by tenths of a degree.
    HFONT LabelFontOf(int height, int escapement = 0) const;

    // Drawing that all kinds share
    void DrawTitles(Canvas& onto) const;
    void DrawTableAnnotations(TableGroup group, Canvas& onto, int table = 0) const;

    // Painting
    /// Carries out what changed settings ask for, while the host leaves it to the chart.
    void UpdateImage();
    /// Until now hosts may have read the places of an export.
    void ReturnToOwnPicture();
    /// The last picture in a place of that size, or what stands for it while there is none.
    void DrawPicture(HDC dc, SIZE shown) const;
    /// Canvas units for what is drawn straight onto a window or bitmap of that size.
    void MapCanvas(HDC dc, SIZE shown) const;

    // Saved state
    /// Partial states leave out data, labels and annotation lists.
    void Serialize(CArchive& ar, bool partial);
    int SerializeToFile(const char* file);
    int SerializeToMemory(CMemFile& memory);

    // Exports; sizes as in the flat interface
    /// Does what the export dialog was asked for.
    void Export(const ExportRequest& request);
    int ExportText(const TextExportRequest& request);
    int LaunchPrintDialog(int width, int height, bool fullPage);

    // Dialogs
    int LaunchExport();
    /// To the file when `toFile` is 1, else to the clipboard.
    int LaunchTextExport(int toFile, const char* file);
    /// What follows when the customization dialog has ended so, or when its choices were applied.
    void OnCustomized(int result);
    int LaunchColorPage();
    int LaunchFontPage();
    int ShowMaximized();

    // Window messages
    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override;
    const MessageMap* GetMessageMap() const override;
    int OnCommand(WPARAM wParam, LPARAM lParam) override;
    int OnCreate();
    void OnPaint();
    void OnSize();
    void OnSetFocus();
    void OnKillFocus();
    LRESULT OnGetDlgCode(WPARAM, LPARAM tested);
    void OnKeyDown(WPARAM key, LPARAM flags);
    void OnKeyUp(WPARAM key, LPARAM);
    void OnLButtonDown(int flags, POINT point);
    void OnLButtonUp(int flags, POINT point);
    void OnLButtonDblClk(int flags, POINT point);
    void OnRButtonDown(int flags, POINT point);
    void OnRButtonUp(int flags, POINT point);
    void OnRButtonDblClk(int flags, POINT point);
    void OnMouseMove(int flags, POINT point);
    void OnGetMinMaxInfo(WPARAM, LPARAM info);
    void OnWindowPosChanging(WPARAM, LPARAM place);
    void OnLayoutToPage();

    /// A command of the popup menu.
    int RunCommand(Command command);
    /// Ends one that has changed what is in force: stores all of that where the user's choices go, shows it
    /// and tells the host.
    int StoreChoice(Command command);
    /// Puts what the user has changed in force, rebuilds the picture and shows it.
    void ApplyChanges();
    /// Tells the host, one of the DVN numbers, unless it is being told just that: it need not guard itself
    /// against what its own answer leads to. False when the chart's window is gone afterwards: stop then.
    bool Notify(int code);
    /// The same with any message to a window of the host
    void Tell(HWND host, std::uint32_t message, LPARAM wParam, LPARAM lParam);
    /// The host has not answered that notification yet.
    bool IsTelling(int code) const;
    /// Shows the host a command of a scroll bar, which it may change. False: it forbade it, or closed the
    /// chart.
    bool OfferScroll(int notification, int& code, int& position);
    /// Passes the command on when it is done, with the position that it has reached.
    void ForwardScroll(ScrollBar bar, int code, int position);
    /// A window in which the host shows the chart itself, as long as there is one.
    HWND HostWindow() const { return IsWindow(hDrawWindow) ? hDrawWindow : 0; }
    /// The window that shows the chart: the host's, or else the chart's own.
    HWND DrawWindow() const { return HostWindow() ? hDrawWindow : m_hWnd; }
    /// Of the window that shows the chart; without one, of the last picture
    SIZE ShownSize() const;
    /// Repaints the window that shows the chart. A host that does so itself is told to.
    void InvalidateChart();
    /// The same after scrolls and new data: such a host hears which part of its picture has changed.
    void InvalidatePicture();
    /// -1, -1 while there is no window, or one without an area.
    POINT CanvasPoint(POINT client) const;
    /// Where a place of the picture lies in a window, or on another target, of that size.
    POINT PointIn(SIZE target, POINT canvasPoint) const;
    RECT RectIn(SIZE target, const RECT& canvasRect) const;
    /// Shape 1 to 11, or a cursor; 0 leaves it as it is.
    void SetCursorByType(int type);

    PerAxis<AxisSettings> axes;
    ChartTables tables;

    Ruler ruler;
    Canvas canvas{*this};
    CachedPicture cachedPicture{*this};
    DialogSet dialogs{*this};

    IntlSettings objectIntl;
    /// Colors that the choosers of the dialogs offer: for attributes, for subsets
    std::array<std::array<COLORREF, 16>, 2> dwSwatchColors;

    // Written by the kinds, read by the code that all share.
    /// ReinitializeCustoms is running: resizing must not start it again
    int bSizeSuspended = 0;
    /// A picture is being made: a host may ask for one inside a notification of it
    int m_imageBusy = 0;
    int nCursorSubsetPos = 0;
    int nCursorPointPos = 0;

    int bUserCustomized = 0;
    /// Page that the customization dialog opens with, 2930 to 2936
    int nCustomizePage = 0;
    int nSavedLegendStyle = -1;
    int m_savedLegendInsideMode = -1;
    std::uint32_t nLoadedVersion = 0;
    std::vector<LoadedField> loadedFields;
    // Words of saved states that nothing reads. They are written back as they came.
    int nStateReserved1 = 0;
    int nStateReserved2 = 0;
    int nStateReserved3 = 0;

    /// The viewing style with symbols can be chosen; a pie has none
    int bMonoSymbolsOffered = 1;

protected:
    /// The counts stay within the cells of the largest array, or within what is drawn in no time without
    /// data.
    bool CountsFit(std::int64_t cells, std::int64_t emptyCells) const;

private:
    /// What the host is hearing of, a notification or a message, and what its user was doing then.
    struct Telling {
        int what;
        int input;
        bool operator==(const Telling&) const = default;
    };
    void repaint(const RECT* part);
    void ShowFocus(bool focused);
    /// Takes the hot spot under a client point for the current one, or none.
    void PointAt(POINT client);
    std::optional<int> SpecialCursorAt(POINT canvasPoint) const;

    std::vector<Telling> m_telling;
};
