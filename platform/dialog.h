#pragma once

#include "platform/api.h"
#include "platform/handles.h"
#include "platform/numbers.h"
#include "platform/window.h"

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

namespace dvp {

enum class Buttons { Ok, OkCancel, RetryCancel };
enum class Icon { Warning, Error, Question };
constexpr int IDOK = 1;
constexpr int IDCANCEL = 2;
constexpr int IDRETRY = 4;

// Boxes ask the host's answer function first. Without a display they answer Cancel, or OK when that is all.
DVPLATFORM_API int MessageBox(
    HWND owner, const std::string& text, const std::string& caption, Buttons buttons, Icon icon);
/// False when cancelled.
DVPLATFORM_API bool ChooseColor(HWND owner, COLORREF& color);
/// The filter is "Name|*.ext|"; asks before it overwrites.
DVPLATFORM_API bool ChooseSaveFile(HWND owner, const char* filter, const char* extension, std::string& path);

// Dialogs

/// What a row of a dialog's table makes.
enum class ItemKind : std::uint8_t {
    // These hold the rows up to their End, in as many columns as the row's size says.
    Panel,
    Group,   ///< framed and named; its radio buttons belong together
    Radios,  ///< a panel in a group whose radio buttons belong together
    Buttons, ///< the row of buttons below everything else, in the desktop's order
    End,
    // Controls
    Label, ///< also names the control after it
    Push,
    DefaultPush,
    HelpPush,
    Radio,
    Check,
    Edit,
    Field,  ///< a text that only the program changes; a click on it is reported
    Number, ///< a whole number within a range
    List,   ///< any number of lines can be selected
    Pick,   ///< a list with one selected line
    DropDown,
    Swatch, ///< a color, of which one in its group is chosen
    Tabs,   ///< see AddPage
};

struct DialogItem {
    ItemKind kind = ItemKind::Label;
    int id = 0;
    const char* text = "";
    /// Columns of what holds others; the least characters of an edit or label, and lines of a list
    int size = 0;
};
constexpr int IN_ONE_ROW = 0xFFFF;

/// The controls of a dialog, or of a page in it, by their ids. An id that is not there is no error: it has no
/// text, is not checked, and takes what it is told.
class DVPLATFORM_API Controls {
public:
    virtual ~Controls() = default;

    HWND Item(int id) const;
    const std::map<int, HWND>& Items() const { return m_items; }

    std::string Text(int id) const;
    void SetText(int id, const std::string& text);
    /// The user has typed into this edit since its text was set.
    bool IsEdited(int id) const;
    bool IsChecked(int id) const;
    void Check(int id, bool check);
    void Enable(int id, bool enable);
    /// What is hidden keeps its place.
    void Show(int id, bool show);

    /// Lines of a list or drop-down; the selection starts empty.
    void SetLines(int id, const std::vector<std::string>& lines);
    std::vector<int> Selection(int id) const;
    void Select(int id, const std::vector<int>& lines);

    COLORREF SwatchColor(int id) const;
    void SetSwatchColor(int id, COLORREF color);
    /// Keys go there from now on. That chooses a swatch, as a click does, and checks any other button.
    void GoTo(int id);
    /// Beside the lines of a drop-down, or in place of a label's text. They are copied.
    void SetPictures(int id, const std::vector<HBITMAP>& pictures);

    void SetRange(int id, int low, int high);
    /// Of a number or, as their position, tabs.
    int Value(int id) const;
    void SetValue(int id, int value);

    /// Puts a page behind the last tab. The page must live as long as the dialog's window.
    void AddPage(int tabs, const std::string& title, Controls& page, std::span<const DialogItem> items);

protected:
    /// The user has clicked, chosen or typed. What the program changes is not reported.
    virtual void OnItem(int id) = 0;
    /// The user wants another color in a swatch.
    virtual void OnChangeColor(int) {}
    /// The user goes on from a swatch by an arrow key.
    virtual void OnArrow(int id, int columns, int rows) { (void)id, (void)columns, (void)rows; }

private:
    friend class DialogLayout;
    std::map<int, HWND> m_items;
};

/// A window with controls, laid out from a table so that all texts fit. It comes up in the middle of the
/// screen, a third of the free height from the top, and is never larger than that.
class DVPLATFORM_API CDialog : public CWnd, public Controls {
public:
    /// Makes the window, which does not show yet; false where there is no display. The owner may be 0.
    bool Create(HWND owner, const std::string& caption, std::span<const DialogItem> items);
    /// A window inside the dialog takes all the screen that the controls leave; there is no frame.
    void FillScreenWith(HWND window);
    /// Shows it and keeps the user from all other windows until EndDialog. Answers the result given there, or
    /// -1 when the dialog could not come up.
    int DoModal();
    /// Opens it beside the other windows; false when it could not come up.
    bool ShowModeless(bool topmost);
    /// Shows it again and gives it the focus; false once it has been closed.
    bool BringForward();
    /// Closes the window.
    void EndDialog(int result);

    /// Closing the window is IDCANCEL for OnItem.
    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override;

private:
    int m_result = IDCANCEL;
};

} // namespace dvp

using namespace dvp;
