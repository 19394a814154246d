/* Window messages and notification codes that charts exchange with their host. */
#ifndef DVMSG_H
#define DVMSG_H

/* The numbers are those of the Windows messages with the same names. */
#define WM_CREATE 0x0001
#define WM_DESTROY 0x0002
#define WM_SIZE 0x0005
#define WM_ACTIVATE 0x0006
#define WM_SETFOCUS 0x0007
#define WM_KILLFOCUS 0x0008
#define WM_SETREDRAW 0x000B
#define WM_PAINT 0x000F
#define WM_CLOSE 0x0010
#define WM_GETMINMAXINFO 0x0024
#define WM_SETFONT 0x0030
#define WM_WINDOWPOSCHANGING 0x0046
#define WM_NCDESTROY 0x0082
#define WM_GETDLGCODE 0x0087
#define WM_NCLBUTTONDOWN 0x00A1
#define WM_KEYDOWN 0x0100
#define WM_KEYUP 0x0101
#define WM_CHAR 0x0102
#define WM_DEADCHAR 0x0103
/* In Windows the SYS forms report keys pressed while Alt is held. */
#define WM_SYSKEYDOWN 0x0104
#define WM_SYSKEYUP 0x0105
#define WM_SYSCHAR 0x0106
#define WM_SYSDEADCHAR 0x0107
#define WM_INITDIALOG 0x0110
#define WM_COMMAND 0x0111
#define WM_TIMER 0x0113
#define WM_HSCROLL 0x0114
#define WM_VSCROLL 0x0115
#define WM_MOUSEMOVE 0x0200
/* Down, up and double click follow each other for each button: left from 0x0201, right from
   0x0204. */
#define WM_LBUTTONDOWN 0x0201
#define WM_LBUTTONUP 0x0202
#define WM_LBUTTONDBLCLK 0x0203
#define WM_RBUTTONDOWN 0x0204
#define WM_RBUTTONUP 0x0205
#define WM_RBUTTONDBLCLK 0x0206
#define WM_MOUSEWHEEL 0x020A
#define WM_CAPTURECHANGED 0x0215
#define WM_CLEAR 0x0303
/* Windows leaves the numbers from here on to private messages; DVM_LAYOUTTOPAGE and DVM_REPAINT
   lie in that range. */
#define WM_USER 0x0400

/* Scroll codes, low word of WM_HSCROLL and WM_VSCROLL */
#define SB_LINEUP 0
#define SB_LINEDOWN 1
#define SB_PAGEUP 2
#define SB_PAGEDOWN 3
/* In Windows the position code comes when the thumb is released, the track code while it is
   dragged. */
#define SB_THUMBPOSITION 4
#define SB_THUMBTRACK 5
#define SB_TOP 6
#define SB_BOTTOM 7
#define SB_ENDSCROLL 8

/* Answers to WM_GETDLGCODE */
#define DLGC_WANTARROWS 0x0001
/* These are bits to be combined: all keys and characters together are 0x0084. */
#define DLGC_WANTALLKEYS 0x0004
#define DLGC_WANTCHARS 0x0080

/* Flags of mouse messages */
#define MK_LBUTTON 0x0001
/* Bits again: a drag with the left button and Shift held carries 0x0005. */
#define MK_RBUTTON 0x0002
#define MK_SHIFT 0x0004
#define MK_CONTROL 0x0008

/* Keys */
#define VK_TAB 0x09
#define VK_RETURN 0x0D
#define VK_SHIFT 0x10
#define VK_CONTROL 0x11
#define VK_ESCAPE 0x1B
#define VK_SPACE 0x20
#define VK_PRIOR 0x21
#define VK_NEXT 0x22
#define VK_END 0x23
#define VK_HOME 0x24
#define VK_LEFT 0x25
#define VK_UP 0x26
#define VK_RIGHT 0x27
#define VK_DOWN 0x28
#define VK_INSERT 0x2D
#define VK_DELETE 0x2E
/* In Windows the other function keys follow in order, so F2 is 0x71. */
#define VK_F1 0x70

/* Window styles */
#define WS_CHILD 0x40000000u
/* Styles are combined with |: a visible child is 0x50000000. */
#define WS_VISIBLE 0x10000000u
#define WS_DISABLED 0x08000000u
#define WS_BORDER 0x00800000u
#define WS_VSCROLL 0x00200000u
#define WS_HSCROLL 0x00100000u
#define WS_TABSTOP 0x00010000u

#endif
