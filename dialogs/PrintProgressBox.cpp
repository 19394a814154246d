/*
 * Shows a modeless box with the job's name and page number while a print job runs. Cancel closes
 * the box and sets a flag; it stops nothing itself, so the printing code has to ask IsCancelled.
 */
#include "dialogs/PrintProgressBox.h"

#include "dialogs/ControlTexts.h"
#include "entity/RBaseEnt.h"

namespace {

using enum ItemKind;

constexpr int NUMBER = 133;
enum : int { JOB = 1538, PAGE = 1539 };

// clang-format off
constexpr DialogItem kItems[] = {
    {Label, 1718, "当前打印:", 40},
    {Label, JOB},
    {Panel, 0, "", IN_ONE_ROW},
        {Label, 1719, "页:"},
        {Label, PAGE, "1", 6},
    {End},
    {Buttons},
        {Push, IDCANCEL, "取消打印"},
    {End},
};
// clang-format on

} // namespace

std::unique_ptr<PrintProgress> PrintProgressBox::make(RBaseEnt& chart, const std::string& job)
{
    return std::make_unique<PrintProgressBox>(chart.dialogs.owner(), job);
}

PrintProgressBox::PrintProgressBox(HWND owner, const std::string& job)
{
    if (!Create(owner, controlText(NUMBER, 0, "正在打印。。。"), translated(NUMBER, kItems)))
        return;
    SetText(JOB, job);
    ShowModeless(false);
}

// Label and m_page both start at 1, so the first call shows 2 and belongs before the second page.
void PrintProgressBox::NextPage()
{
    SetText(PAGE, FormatInt(++m_page));
}

void PrintProgressBox::OnItem(int id)
{
    if (id != IDCANCEL)
        return;
    m_cancelled = true;
    EndDialog(IDCANCEL);
}
