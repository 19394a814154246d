#include "entity/export/UserFile.h"

#include "platform/app.h"
#include "platform/dialog.h"

namespace {

constexpr int CANNOT_OPEN = 61735;
constexpr int CANNOT_WRITE = 61736;

bool asksForRetry(HWND owner, int message)
{
    return MessageBox(owner, LoadString(message), "Error", Buttons::RetryCancel, Icon::Question) == IDRETRY;
}

} // namespace

bool WriteUserFile(HWND owner, const char* path, const std::function<bool(CFile&)>& write)
{
    int failure = 0;
    do {
        FileReplacement target(path);
        if (target.IsOpen() && write(target.file()) && target.Commit())
            return true;
        failure = target.IsOpen() ? CANNOT_WRITE : CANNOT_OPEN;
    } while (asksForRetry(owner, failure));
    return false;
}
