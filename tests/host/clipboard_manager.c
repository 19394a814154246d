/* A clipboard manager as small as can be: when a program that ends asks it to keep the clipboard, it writes
 * the picture from there to a file. It goes on in the background as soon as others can find it.
 *   clipboard_manager FILE */
#include <X11/Xatom.h>
#include <X11/Xlib.h>

#include <stdio.h>
#include <unistd.h>

static void keep(Display* display, Window window, const char* path)
{
    const Atom clipboard = XInternAtom(display, "CLIPBOARD", 0), png = XInternAtom(display, "image/png", 0);
    XEvent event;
    Atom type;
    int format;
    unsigned long size = 0, left;
    unsigned char* data = NULL;

    XConvertSelection(display, clipboard, png, png, window, CurrentTime);
    do
        XNextEvent(display, &event);
    while (event.type != SelectionNotify);
    XGetWindowProperty(
        display, window, png, 0, 1 << 20, 1, AnyPropertyType, &type, &format, &size, &left, &data);
    FILE* file = fopen(path, "wb");
    fwrite(data, 1, size, file);
    fclose(file);
    XFree(data);
}

int main(int count, char** arguments)
{
    Display* display = XOpenDisplay(NULL);
    if (count != 2 || !display)
        return 1;
    const Window window = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, 1, 1, 0, 0, 0);
    XSetSelectionOwner(display, XInternAtom(display, "CLIPBOARD_MANAGER", 0), window, CurrentTime);
    XSync(display, 0);
    if (fork() != 0)
        _exit(0);

    XEvent event;
    do
        XNextEvent(display, &event);
    while (event.type != SelectionRequest);

    const XSelectionRequestEvent asked = event.xselectionrequest;
    keep(display, window, arguments[1]);
    event.xselection = (XSelectionEvent){.type = SelectionNotify,
        .requestor = asked.requestor,
        .selection = asked.selection,
        .target = asked.target,
        .property = asked.property,
        .time = asked.time};
    XSendEvent(display, asked.requestor, 0, 0, &event);
    XCloseDisplay(display);
    return 0;
}
