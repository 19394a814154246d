#pragma once

#include "Comparison.h"

#include "tests/host/WrittenTexts.h"

/// How much of a chart people can see and read. Heights and areas are shares of the picture's.
struct Legibility {
    int texts = 0;
    int covered = 0;                       ///< texts that lie on others
    std::map<std::string, double> letters; ///< the height of each text, where it is smallest
    double plot = 0;                       ///< the plotting area; of pies and solids the data
    double series = 0;                     ///< what is seen of one of them
};

/// A chart's picture, and the texts in it
struct Readable {
    QImage picture;
    WrittenPicture written;
};
using ReadableForm = Readable (*)(const SeenChart&);
Readable onScreen(const SeenChart&);
/// As its host exports it, so many times as large
template <int times>
Readable inFile(const SeenChart& chart)
{
    const auto [width, height] = chart.size();
    const DVSIZE size = {times * width, times * height};
    DVcopypngtofile(chart, &size, "readable.png");
    return {QImage("readable.png").convertToFormat(QImage::Format_RGB32), WrittenPicture(chart, size)};
}

Legibility legibilityOf(const Trial&, ReadableForm);

/// The least share of the other picture's that is as good
struct EnoughOf {
    double texts, sizes;
};

/// What can be read less well than in the other picture, each as a line
Texts whatIsWorse(const Legibility&, const Legibility& other, EnoughOf);

/// A text without the room around its letters, as it is turned
using LetterShape = std::array<WrittenText::Corner, 4>;
LetterShape lettersOf(const WrittenText&);
/// Texts whose letters lie on each other
bool overlap(const WrittenText& one, const WrittenText& other);
bool isBlank(const WrittenText&);
