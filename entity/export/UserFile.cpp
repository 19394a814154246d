/*
 * Lets a callback fill a replacement file, commits it when the callback succeeds, and otherwise
 * asks the user whether to try again.
 */
#include "entity/export/UserFile.h"

#include "platform/app.h"
#include "platform/dialog.h"
#include "resources/Texts.h"

namespace {

bool asksForRetry(HWND owner, Text message)
{
    return MessageBox(owner, LoadString(message), "Error", Buttons::RetryCancel, Icon::Question) == IDRETRY;
}

} // namespace

bool writeUserFile(HWND owner, const char* path, const std::function<bool(CFile&)>& write)
{
    Text failure = {};
    do {
        // Each attempt has its own target, gone again before the question appears.
        FileReplacement target(path);
        if (target.IsOpen() && write(target.file()) && target.Commit())
            return true;
        failure = target.IsOpen() ? Text::CannotWriteFile : Text::CannotOpenFile;
    } while (asksForRetry(owner, failure));
    return false;
}
