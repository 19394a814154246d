/*
 * Asks for a decision, a color or a file to save to, and lets the host answer before any box
 * appears. Each public function fills a dvhost_prompt and hands it to answerFor; only
 * DVHOST_ANSWER_SHOW leads to a Qt box. That box goes through run, which shows it, has the
 * caller's function read the result and then disposes of it. Cancelling leaves the caller's color
 * or path as it was.
 */
#include "platform/dialog.h"

#include "platform/src/HostPrompt.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"

#include <QColorDialog>
#include <QFile>
#include <QFileDialog>
#include <QMessageBox>

#include <algorithm>
#include <array>
#include <cstring>

namespace dvp {

namespace {

/// What the host or, where there is nobody to ask, the layer answers in the user's place; DVHOST_ANSWER_SHOW
/// when the box is to show.
int answerFor(dvhost_prompt& prompt)
{
    // The prompt is not const because the host also writes its results there, such as the color.
    const int answer = AskHost(prompt);
    if (answer != DVHOST_ANSWER_SHOW)
        return answer;
    if (!EnsureWidgets() || RunsUnattended())
        return DVHOST_ANSWER_CANCEL;
    // The box takes the mouse away.
    ReleaseCapture();
    return DVHOST_ANSWER_SHOW;
}

/// Runs the box as a child of its owner, which may die meanwhile and take the box along.
template <class Box, class Read>
auto run(HWND owner, Box* made, Read read)
{
    // The box must come from new, without another owner: from here on either the owner's widget or
    // the deleteLater below ends it.
    GiveTo(owner, *made);
    const QPointer<Box> box = made;
    const int result = box->exec();
    // The pointer is null when the box died during exec, so each reader has to test it or do
    // without it. Reading comes before deleteLater, while the box still holds its choice.
    const auto answer = read(box.data(), result);
    if (box)
        box->deleteLater();
    return answer;
}

struct ButtonSet {
    QMessageBox::StandardButtons shown;
    std::array<int, 2> answers; ///< the last one is what closing the box means
};

ButtonSet buttonsOf(Buttons buttons)
{
    switch (buttons) {
    case Buttons::OkCancel:
        return {QMessageBox::Ok | QMessageBox::Cancel, {IDOK, IDCANCEL}};
    case Buttons::RetryCancel:
        return {QMessageBox::Retry | QMessageBox::Cancel, {IDRETRY, IDCANCEL}};
    case Buttons::Ok:
        break;
    }
    // With a single button, closing the box means OK as well.
    return {QMessageBox::Ok, {IDOK, IDOK}};
}

QMessageBox::Icon iconOf(Icon icon)
{
    switch (icon) {
    case Icon::Warning:
        return QMessageBox::Warning;
    case Icon::Error:
        return QMessageBox::Critical;
    case Icon::Question:
        break;
    }
    return QMessageBox::Question;
}

int showMessage(
    HWND owner, const std::string& text, const std::string& caption, const ButtonSet& buttons, Icon icon)
{
    auto* box = new QMessageBox(iconOf(icon), ToQString(caption), ToQString(text), buttons.shown);
    // Otherwise Qt would guess the format and could take tags in the text for markup.
    box->setTextFormat(Qt::PlainText);
    // Needs only the result code, so it also works when the box is gone. Whatever is neither OK
    // nor Retry counts as cancelled.
    return run(owner, box, [](const QMessageBox*, int result) {
        return result == QMessageBox::Ok ? IDOK : result == QMessageBox::Retry ? IDRETRY : IDCANCEL;
    });
}

/// "Name|*.ext|Name|*.ext|" as Qt wants it. Names may show their pattern already.
QStringList nameFilters(const char* filter)
{
    const QStringList parts = ToQString(filter ? filter : "").split('|', Qt::SkipEmptyParts);
    QStringList filters;
    // A last name without a pattern is dropped.
    for (qsizetype i = 0; i + 1 < parts.size(); i += 2) {
        // "Pictures (*.png)|*.png;*.jpg|" becomes "Pictures (*.png *.jpg)": the old details go,
        // and Qt wants spaces between patterns. A name that begins with its only parenthesis is
        // kept whole, as nothing would be left of it.
        const qsizetype details = parts[i].lastIndexOf('(');
        const QString name = details > 0 ? parts[i].left(details).trimmed() : parts[i];
        filters << name + " (" + QString(parts[i + 1]).replace(';', ' ') + ')';
    }
    return filters;
}

} // namespace

int MessageBox(HWND owner, const std::string& text, const std::string& caption, Buttons buttons, Icon icon)
{
    dvhost_prompt prompt = {};
    prompt.kind = DVHOST_PROMPT_MESSAGE;
    prompt.owner = owner;
    prompt.text = text.c_str();
    prompt.caption = caption.c_str();
    prompt.buttons = static_cast<int>(buttons);

    const ButtonSet offered = buttonsOf(buttons);
    int answer = answerFor(prompt);
    if (answer == DVHOST_ANSWER_SHOW)
        answer = showMessage(owner, text, caption, offered, icon);
    // The host may give an answer that no button stands for. IDRETRY to a box with OK and Cancel
    // becomes IDCANCEL, and a cancelled box with OK alone becomes IDOK.
    const bool isOffered = std::count(offered.answers.begin(), offered.answers.end(), answer) > 0;
    return isOffered ? answer : offered.answers.back();
}

bool ChooseColor(HWND owner, COLORREF& color)
{
    dvhost_prompt prompt = {};
    prompt.kind = DVHOST_PROMPT_COLOR;
    prompt.owner = owner;
    prompt.text = prompt.caption = "";
    prompt.buttons = DVHOST_OK_CANCEL;
    prompt.color = color;
    const int answer = answerFor(prompt);
    // The mask keeps the three color bytes: 0x12345678 becomes 0x345678.
    if (answer == DVHOST_ANSWER_OK)
        color = prompt.color & 0xFFFFFF;
    if (answer != DVHOST_ANSWER_SHOW)
        return answer == DVHOST_ANSWER_OK;

    auto* box = new QColorDialog(QColor(GetRValue(color), GetGValue(color), GetBValue(color)));
    box->setOption(QColorDialog::DontUseNativeDialog);
    return run(owner, box, [&](const QColorDialog* dialog, int result) {
        if (!dialog || result != QDialog::Accepted)
            return false;
        const QColor chosen = dialog->selectedColor();
        color = RGB(chosen.red(), chosen.green(), chosen.blue());
        return true;
    });
}

bool ChooseSaveFile(HWND owner, const char* filter, const char* extension, std::string& path)
{
    // Carries the suggested path to the host and the chosen one back. It starts zeroed and at most
    // 4095 bytes are copied, so the text stays terminated; a longer suggestion is cut.
    std::array<char, 4096> buffer{};
    path.copy(buffer.data(), buffer.size() - 1);
    dvhost_prompt prompt = {};
    prompt.kind = DVHOST_PROMPT_FILE;
    prompt.owner = owner;
    prompt.text = filter ? filter : "";
    prompt.caption = "";
    prompt.buttons = DVHOST_OK_CANCEL;
    prompt.path = buffer.data();
    prompt.path_size = buffer.size();
    const int answer = answerFor(prompt);
    // The length is bounded in case the host fills the buffer without a terminator.
    if (answer == DVHOST_ANSWER_OK)
        path.assign(buffer.data(), ::strnlen(buffer.data(), buffer.size()));
    // An accepted but empty path counts as a refusal, though the caller's path has been emptied by
    // then.
    if (answer != DVHOST_ANSWER_SHOW)
        return answer == DVHOST_ANSWER_OK && !path.empty();

    auto* box = new QFileDialog;
    box->setOption(QFileDialog::DontUseNativeDialog);
    box->setAcceptMode(QFileDialog::AcceptSave);
    box->setNameFilters(nameFilters(filter));
    box->setDefaultSuffix(QString::fromUtf8(extension));
    // Paths are bytes in the system's encoding for file names, not always UTF-8; encodeName below
    // is the way back.
    if (!path.empty())
        box->selectFile(QFile::decodeName(path.c_str()));
    return run(owner, box, [&](const QFileDialog* dialog, int result) {
        if (!dialog || result != QDialog::Accepted || dialog->selectedFiles().isEmpty())
            return false;
        path = QFile::encodeName(dialog->selectedFiles().constFirst()).toStdString();
        return true;
    });
}

} // namespace dvp
