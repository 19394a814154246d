/* What a host program shares with its charts: memory blocks, windows, drawing contexts, metafiles, the
 * clipboard and settings. Charts take and give these as handles.
 *
 * A handle is a positive 32-bit number; 0 is none. Calls with a handle that is 0, deleted or of another kind
 * do nothing and answer 0. Everything is called on one thread, the one that also creates the charts.
 *
 * A host with a user interface of its own in Qt makes its application object first, wraps the widget that is
 * to hold a chart (dvhost_wrap) and keeps running its event loop. Every other host can open plain windows
 * (dvhost_window) and deliver their messages (dvhost_pump), or needs no window at all: a chart without one
 * still makes images. */
#ifndef DVHOST_H
#define DVHOST_H

#include <stddef.h>
#include <stdint.h>

#define DVHOST_API __attribute__((visibility("default")))

#ifdef __cplusplus
extern "C" {
#endif

/* Right and bottom are outside. */
typedef struct {
    int32_t left, top, right, bottom;
} dvhost_rect;

/* Memory blocks
 *
 * Charts hand out images and saved states as blocks, which then belong to the host. */

/* A block of that many bytes, all 0. */
DVHOST_API int32_t dvhost_alloc(size_t size);
/* Its bytes, at the same address until it is freed. */
DVHOST_API void* dvhost_lock(int32_t block);
DVHOST_API void dvhost_unlock(int32_t block);
DVHOST_API size_t dvhost_size(int32_t block);
DVHOST_API void dvhost_free(int32_t block);

/* Windows
 *
 * The numbers of messages and notifications are in dvmsg.h. */

/* Receives what charts send to their parent: notifications (WM_COMMAND), forwarded scroll messages,
 * questions. It may do anything, even destroy the chart. Answer 0 to what you do not know.
 *
 * A window made by dvhost_window also gets all messages of its own. It draws itself in WM_PAINT, over its
 * background, and answers WM_CLOSE with 1 to stay open. */
typedef int64_t (*dvhost_procedure)(
    int32_t window, uint32_t message, uint64_t wparam, int64_t lparam, void* user);

/* Makes a QWidget a parent for charts. The widget stays the host's, with all its events; its handle ends with
 * it. Wrapping the same widget again answers the same handle and replaces the procedure. */
DVHOST_API int32_t dvhost_wrap(void* widget, dvhost_procedure procedure, void* user);
/* A window for hosts without a toolkit: a top-level one, or a child when there is a parent. It shows at once.
 */
DVHOST_API int32_t dvhost_window(
    int32_t parent, int width, int height, int id, dvhost_procedure procedure, void* user);
/* The QWidget of a chart or window, to put it into a layout. */
DVHOST_API void* dvhost_widget(int32_t window);
DVHOST_API int dvhost_destroy(int32_t window);
DVHOST_API int dvhost_show(int32_t window, int show);
/* In pixels of the parent, or of the screen for a top-level window. */
DVHOST_API int dvhost_move(int32_t window, int x, int y, int width, int height);
/* From 0, 0; without scroll bars. */
DVHOST_API int dvhost_client_rect(int32_t window, dvhost_rect* rect);
DVHOST_API int dvhost_focus(int32_t window);
/* Has a part painted again, or all of it for a null area: soon, or at once by dvhost_update. */
DVHOST_API int dvhost_invalidate(int32_t window, const dvhost_rect* area);
DVHOST_API int dvhost_update(int32_t window);
/* Calls the window's procedure now, or queues the message for it. */
DVHOST_API int64_t dvhost_send(int32_t window, uint32_t message, uint64_t wparam, int64_t lparam);
DVHOST_API int dvhost_post(int32_t window, uint32_t message, uint64_t wparam, int64_t lparam);
/* Sends WM_TIMER with the id until it is killed. Answers the id. */
DVHOST_API int dvhost_timer(int32_t window, int id, int milliseconds);
DVHOST_API int dvhost_kill_timer(int32_t window, int id);

/* Delivers messages for that long, at least all that wait, and returns. For hosts without an event loop. */
DVHOST_API void dvhost_pump(int milliseconds);

/* Popup menus
 *
 * A chart's menu blocks until the user has chosen. Meanwhile timers and posted messages go on, and from there
 * a host can look at the open menu and choose in the user's place. The ids are those of the commands. */

enum dvhost_menu_state { DVHOST_MENU_CHECKED = 1, DVHOST_MENU_GREYED = 2 };
/* Text and state of an item; either may be null. Answers 0 when no menu is open or it has no such item. */
DVHOST_API int dvhost_menu_item(int id, char* text, size_t size, int* state);
/* Chooses an item, or closes the menu for 0. Answers 0 for what the user could not choose either. */
DVHOST_API int dvhost_menu_choose(int id);

/* Drawing contexts and bitmaps */

/* A bitmap, black at first; sides from 1 to 32767. */
DVHOST_API int32_t dvhost_bitmap(int width, int height);
/* From a BMP file. */
DVHOST_API int32_t dvhost_load_bitmap(const char* path);
DVHOST_API int dvhost_bitmap_size(int32_t bitmap, int* width, int* height);
/* Copies the pixels: rows from the top, 4 bytes each (blue, green, red, 255). Answers the size in bytes, also
 * without a buffer; 0 when the buffer is too small. */
DVHOST_API size_t dvhost_pixels(int32_t bitmap, void* buffer, size_t size);

/* Draws on a bitmap. */
DVHOST_API int32_t dvhost_memory_dc(int32_t bitmap);
/* Draws on a window; 0 is the screen, which can only be measured. Give it back with dvhost_release_dc. */
DVHOST_API int32_t dvhost_window_dc(int32_t window);
DVHOST_API void dvhost_release_dc(int32_t window, int32_t dc);
/* Draws with a QPainter, which must stay active until the context is deleted. */
DVHOST_API int32_t dvhost_painter_dc(void* painter);
/* Records a metafile on a canvas of that size. Closing ends the context and answers the metafile. */
DVHOST_API int32_t dvhost_record_dc(int width, int height);
DVHOST_API int32_t dvhost_close_record(int32_t dc);
/* Prints; no name is the default printer. For one chart on a page of its own DVprintgraph is enough. For more
 * begin a document and a page, map a part of the page (dvhost_map) and call DVprintgraph for each chart, then
 * end page and document. Only then there is a file, or the printer prints. */
DVHOST_API int32_t dvhost_printer_dc(const char* name);
DVHOST_API int dvhost_begin_document(int32_t printer, const char* title);
DVHOST_API int dvhost_begin_page(int32_t printer);
DVHOST_API int dvhost_end_page(int32_t printer);
DVHOST_API int dvhost_end_document(int32_t printer);
/* The page in pixels, and the pixels per inch; each may be null. */
DVHOST_API int dvhost_page_size(int32_t printer, int* width, int* height, int* density);
/* From here on the units of the first rectangle fill the pixels of the second. Null for the first: a unit is
 * a pixel, and what is drawn begins at the corner of the second. Null for both: as it was at first. */
DVHOST_API int dvhost_map(int32_t dc, const dvhost_rect* units, const dvhost_rect* pixels);
/* Draws a metafile. Answers 0 on a printer that has no page. */
DVHOST_API int dvhost_play(int32_t dc, int32_t metafile);

/* Deletes a context, bitmap, metafile or memory block. */
DVHOST_API int dvhost_delete(int32_t handle);

/* Metafiles
 *
 * As bytes they are what other programs know as WMF, without a file header. */

/* Copies the bytes. Answers their number, also without a buffer; 0 when the buffer is too small. */
DVHOST_API size_t dvhost_metafile_bits(int32_t metafile, void* buffer, size_t size);
DVHOST_API int32_t dvhost_metafile_from_bits(const void* bits, size_t size);
DVHOST_API int32_t dvhost_copy_metafile(int32_t metafile);

/* Clipboard
 *
 * Formats: 1 text, 2 bitmap, 3 metafile picture; others by name. */

/* The formats on the clipboard in the order in which they were put there. Answers their number; at most
 * `room` are written. */
DVHOST_API int dvhost_clipboard_formats(int32_t* formats, int room);
DVHOST_API int dvhost_clipboard_format(const char* name);
/* The bitmap, or the memory block, which stay the clipboard's. That of a metafile picture holds four 32-bit
 * numbers: 8, width and height in hundredths of a millimetre, and the metafile. */
DVHOST_API int32_t dvhost_clipboard_data(int format);

/* Settings */

/* Overrides a value of the settings file (named by the environment variable DVPLATFORM_INI). Section "intl"
 * holds how numbers, times and dates are written; charts read it once, before the first one is created. A
 * null value takes the override away.
 *
 *   sDecimal, sThousand   signs in numbers: "." and "," at first, in Germany "," and "."
 *   sList                 sign between values: "," at first, better ";" where "," is in numbers
 *   sDate, iDate          sign in dates, and what comes first: "0" the month, "1" the day, "2" the year
 *   sTime, iTime          sign in times; "0" twelve hours with s1159 and s2359 ("am", "pm"), "1" 24 hours */
DVHOST_API void dvhost_set_profile(const char* section, const char* key, const char* value);
/* A printer that writes PDF files. Paper in tenths of a millimetre, density in pixels per inch. The settings
 * file can name some, too: section "printers", keys 1, 2 and so on, "name|file|width|height|density". */
DVHOST_API void dvhost_add_pdf_printer(
    const char* name, const char* file, int paper_width, int paper_height, int density);

/* Callbacks. A null function takes the callback away. */

/* Receives the debug messages that charts write while DVP_nDEBUGOUTPUTON is set; else they go to standard
 * error.
 */
DVHOST_API void dvhost_on_debug(void (*sink)(const char* text, void* user), void* user);

/* A question to the user that the host may answer in the user's place. */
enum dvhost_prompt_kind {
    DVHOST_PROMPT_MESSAGE = 1, /* text, caption, buttons */
    DVHOST_PROMPT_COLOR = 2,   /* color: the present one, replaced by the chosen one */
    DVHOST_PROMPT_FILE = 3,    /* text: the filter; path: the file to write, replaced by the chosen one */
    DVHOST_PROMPT_HELP = 4     /* text: the help file that the chart names; context: the subject */
};
enum dvhost_buttons { DVHOST_OK = 0, DVHOST_OK_CANCEL = 1, DVHOST_RETRY_CANCEL = 2 };
typedef struct {
    int32_t kind;
    int32_t owner; /* window or 0 */
    const char* text;
    const char* caption;
    int32_t buttons;
    int32_t color; /* red + 256 green + 65536 blue */
    int32_t context;
    char* path; /* zero-terminated */
    size_t path_size;
} dvhost_prompt;
/* What the host answers. */
enum dvhost_answer {
    DVHOST_ANSWER_SHOW = 0, /* show the box; without a display it counts as cancelled */
    DVHOST_ANSWER_OK = 1,
    DVHOST_ANSWER_CANCEL = 2,
    DVHOST_ANSWER_RETRY = 4
};
/* Asked before a box shows. Help is never shown by the charts themselves: it is for the host alone. */
DVHOST_API void dvhost_on_prompt(int (*answer)(dvhost_prompt* prompt, void* user), void* user);

#ifdef __cplusplus
}
#endif

#endif
