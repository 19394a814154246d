#include "Comparison.h"

namespace {

struct Action {
    unsigned kinds;
    bool needsWindow;
    Step step;
};

const Action kPassing[] = {
    {All, false, STEP("bitmap", const DVSIZE size = {300, 200}; DVcopybitmaptofile(chart, &size, "a.bmp");)},
    {All, false, STEP("png", const DVSIZE size = {1200, 500}; DVcopypngtofile(chart, &size, "a.png");)},
    {All, false, STEP("jpeg", const DVSIZE size = {500, 900}; DVcopyjpegtofile(chart, &size, "a.jpg");)},
    {All, false,
        STEP("metafile", const DVSIZE size = {16000, 9000}; DVcopymetatofile(chart, &size, "a.wmf");)},
    {All, false, STEP("clipboard", const DVSIZE size = {9000, 9000}; DVcopymetatoclipboard(chart, &size);)},
    {All, false,
        STEP("print", dvhost_add_pdf_printer("Paper", "a.pdf", 2100, 2970, 300);
             const DVHDC printer = dvhost_printer_dc("Paper"); DVprintgraph(chart, printer, 0, 0, 0);
             dvhost_delete(printer);)},
    {All, false,
        STEP("store", DVHGLOBAL block = 0; uint32_t size = 0; DVstore(chart, &block, &size);
             dvhost_free(block);)},
    {All, false, STEP("reinitialize", DVreinitialize(chart);)},
    {All, false, STEP("resetimage", DVresetimage(chart, 0, 0);)},
    {All, false, STEP("smaller image", DVresetimage(chart, 300, 200);)},
    {All, true, STEP("resize", dvhost_move(chart, 0, 0, 350, 230); dvhost_pump(0);)},
    {All, true,
        STEP("mouse", dvhost_send(chart, WM_MOUSEMOVE, 0, 120 << 16 | 150);
             dvhost_send(chart, WM_MOUSEMOVE, 0, 2 << 16 | 2);)},
    {All, true,
        STEP("key T", dvhost_send(chart, WM_KEYDOWN, 'T', 0); dvhost_send(chart, WM_KEYDOWN, 'T', 0);)},
    {All, false,
        STEP("text size", const int32_t was = DVnget(chart, DVP_nFONTSIZE);
             DVnset(chart, DVP_nFONTSIZE, 2 - was); DVreinitialize(chart); DVresetimage(chart, 0, 0);
             DVnset(chart, DVP_nFONTSIZE, was);)},
    {All, false,
        STEP("viewing style", const int32_t was = DVnget(chart, DVP_nVIEWINGSTYLE);
             DVnset(chart, DVP_nVIEWINGSTYLE, (was + 1) % 3); DVreinitialize(chart);
             DVresetimage(chart, 0, 0); DVnset(chart, DVP_nVIEWINGSTYLE, was);)},
    {XY, false,
        STEP("grid", const int32_t was = DVnget(chart, DVP_nGRIDINFRONT);
             DVnset(chart, DVP_nGRIDINFRONT, !was); DVreinitialize(chart); DVresetimage(chart, 0, 0);
             DVnset(chart, DVP_nGRIDINFRONT, was);)},
};

const Action kScrolling[] = {
    {All, true, STEP("next subset", dvhost_send(chart, WM_VSCROLL, SB_LINEDOWN, 0); dvhost_pump(0);)},
    {All, true, STEP("next subsets", dvhost_send(chart, WM_VSCROLL, SB_PAGEDOWN, 0); dvhost_pump(0);)},
    {All, true, STEP("first subset", dvhost_send(chart, WM_VSCROLL, SB_TOP, 0); dvhost_pump(0);)},
    {All, true, STEP("last subset", dvhost_send(chart, WM_VSCROLL, SB_BOTTOM, 0); dvhost_pump(0);)},
    {All, true, STEP("next point", dvhost_send(chart, WM_HSCROLL, SB_LINEDOWN, 0); dvhost_pump(0);)},
    {All, true, STEP("next points", dvhost_send(chart, WM_HSCROLL, SB_PAGEDOWN, 0); dvhost_pump(0);)},
    {All, true, STEP("last point", dvhost_send(chart, WM_HSCROLL, SB_BOTTOM, 0); dvhost_pump(0);)},
    {All, true, STEP("previous point", dvhost_send(chart, WM_HSCROLL, SB_LINEUP, 0); dvhost_pump(0);)},
};

template <class Actions>
Steps some(const Actions& actions, const Recipe& recipe, Random& random)
{
    Steps steps;
    for (int count = 1 + random.below(5); count > 0; --count) {
        const Action& action = random.pick(actions);
        if (action.kinds & recipe.kind->set && (recipe.hasWindow || !action.needsWindow))
            steps.push_back(action.step);
    }
    return steps;
}

Steps otherData(const Recipe& recipe, Random& random)
{
    Steps steps = makeData(*recipe.kind, random);
    steps.push_back(STEP("shown", DVreinitialize(chart); DVresetimage(chart, 0, 0);));
    return steps;
}

} // namespace

Steps passingHistory(const Recipe& recipe, Random& random)
{
    Steps steps = random.chance(50) ? otherData(recipe, random) : Steps();
    for (const Step& step : some(kPassing, recipe, random))
        steps.push_back(step);
    return steps;
}

Steps scrolling(const Recipe& recipe, Random& random)
{
    return some(kScrolling, recipe, random);
}
