#pragma once

#include "platform/gdi.h"

#include <string_view>

class RBaseEnt;

/// Width over height of a text cell
constexpr double CELL_ASPECT = 0.425532;

/// Of the fonts in force, from which all other sizes follow.
SIZE baseTextCell(const RBaseEnt& chart);
SIZE cellOfWidth(double width);
/// In the proportions of all texts. Below 1 there is none.
SIZE cellOfHeight(double height);
/// A length of the text cell times a factor, which hosts and files may choose without measure: within the
/// picture.
int scaledLength(const RBaseEnt& chart, int length, double factor);
/// The text cell in force times a factor.
SIZE scaledTextCell(const RBaseEnt& chart, double factor);
/// Of a fixed font on paper. The density of the device must be known.
SIZE cellOnPaper(const RBaseEnt& chart, double charsPerInch);

/// Length of a text in the label font in force, with so many characters "X" more. Exports may have larger
/// cells than MeasureText takes.
int labelLength(const RBaseEnt& chart, SIZE cell, std::string_view text, int extra = 0);

/// How far the shadow of a frame with that border reaches
int shadowDepth(const RBaseEnt& chart, int borderStyle);
/// A margin in hundredths of a character; 0 when the host asks for one that no picture has.
int usableMargin(int setting);
