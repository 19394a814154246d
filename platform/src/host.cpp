/*
 * Offers the platform's memory blocks, profile, PDF printers and callbacks as plain C functions
 * that forward to their platform counterparts, with only the prompt callback kept here.
 */
#include "dvhost.h"

#include "platform/app.h"
#include "platform/handles.h"
#include "platform/print.h"
#include "platform/src/HostPrompt.h"
#include "platform/work.h"

#include <utility>

namespace dvp {

namespace {

struct Answerer {
    int (*answer)(dvhost_prompt*, void*) = nullptr;
    void* user = nullptr;
} answerer;

} // namespace

int AskHost(dvhost_prompt& prompt)
{
    // Without a callback, or once it is too late, nobody is asked and DVHOST_ANSWER_SHOW stands.
    return answerer.answer && !AtWork::isTooLate() ? answerer.answer(&prompt, answerer.user)
                                                   : DVHOST_ANSWER_SHOW;
}

} // namespace dvp

int32_t dvhost_alloc(size_t size)
{
    return GlobalAlloc(size);
}

void* dvhost_lock(int32_t block)
{
    return GlobalLock(block);
}

void dvhost_unlock(int32_t block)
{
    GlobalUnlock(block);
}

size_t dvhost_size(int32_t block)
{
    return GlobalSize(block);
}

void dvhost_free(int32_t block)
{
    GlobalFree(block);
}

void dvhost_set_profile(const char* section, const char* key, const char* value)
{
    SetProfile(section, key, value);
}

void dvhost_add_pdf_printer(
    const char* name, const char* file, int paper_width, int paper_height, int density)
{
    AddPdfPrinter(name, file, paper_width, paper_height, density);
}

void dvhost_on_debug(void (*sink)(const char*, void*), void* user)
{
    // A lambda around a null sink would still count as a sink, so null is passed on as such. The
    // user pointer must stay valid while the sink is set.
    if (sink)
        SetDebugSink([=](const char* text) { sink(text, user); });
    else
        SetDebugSink(nullptr);
}

void dvhost_on_prompt(int (*answer)(dvhost_prompt*, void*), void* user)
{
    dvp::answerer = {answer, user};
}
