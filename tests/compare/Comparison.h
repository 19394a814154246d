#pragma once

#include "SeenChart.h"

#include <optional>
#include <span>

struct Comparison;

/// A chart, and what happens to it.
struct Trial {
    const Comparison* comparison = nullptr;
    int seed = 0;
    Recipe recipe;
    Steps history;
};

struct Difference {
    std::string what; ///< the first fact that differs, or where the pictures do
    QImage left, right;
};

/// Two ways to a picture that lead to the same one.
struct Comparison {
    const char* name;
    unsigned kinds;
    std::vector<Place> places;
    unsigned tested;                  ///< kinds without differences: CTest watches that they stay so
    void (*prepare)(Trial&, Random&); ///< adds the history, and what it needs
    std::optional<Difference> (*compare)(const Trial&);
    const char* ending; ///< what it does after the history, as C code
};
std::span<const Comparison> comparisons();
/// The same trial from the same seed
Trial makeTrial(const Comparison&, const Kind&, int seed);

/// Exports, other sizes and data: nothing that remains once the recipe is followed again
void passingHistory(Trial&, Random&);
/// Another chart that was there before, and what its user did with it
void formerChart(Trial&, Random&);
/// Other data, and what a user did with them
void otherData(Trial&, Random&);
/// Scrolling, keys and appended values, which repaint only parts
void partialPictures(Trial&, Random&);
/// Those, zooming and the menu
void userChoices(Trial&, Random&);

/// Those, and what the user wants of the data as text
void textChoices(Trial&, Random&);

std::optional<Difference> compareImages(const QImage& left, const QImage& right);
/// Settings first: they explain the others.
std::optional<Difference> compareSights(const Sight& left, const Sight& right);
/// Reads all properties in that range from one chart and sets them in another.
void copyProperties(const Kind&, DVH from, DVH to, uint32_t first, uint32_t last);
/// Sets what a saved state says nothing about.
void copyNotStored(DVH from, DVH to, const Recipe&);
/// Sets to its usual value what stays where a state says nothing of it.
void takeChoicesBack(DVH chart, const Recipe&);

/// Settings that no picture shows yet
void choicesToCome(Trial&, Random&);
/// Storing a chart changes nothing in it.
std::optional<Difference> storedAndLeftAlone(const Trial&);
/// A state that is loaded and stored again is the same, in all its forms.
std::optional<Difference> storedAgain(const Trial&);
/// Nothing gets lost that an older version has stored.
std::optional<Difference> oldState(const Trial&);

/// Those, and a walk through the customization dialog
void looksAtPages(Trial&, Random&);
/// A dialog that is confirmed as it came up leaves the picture alone.
std::optional<Difference> confirmedUnchanged(const Trial&);
/// Some control of the customization dialog is changed, and that confirmed.
Step dialogChoice(Random&);
void choosesInDialog(Trial&, Random&);
/// What a user chooses in it looks the same as when the host sets it.
std::optional<Difference> chosenAndSet(const Trial&);
/// Those that depend on no pixels
void choicesForAnySize(Trial&, Random&);
/// The view that fills the screen is the same as a chart of that size.
std::optional<Difference> maximizedAndLarge(const Trial&);

/// A difference that lies at some places of one picture
Difference marked(const std::string& what, const QImage& picture, const std::vector<DVRECT>& places);

/// A chart does what its properties say.
std::optional<Difference> copiedAndSource(const Trial&);
/// Hosts may set things in any order, and make pictures in between.
std::optional<Difference> inAnyOrder(const Trial&);
/// Hosts that answer as the chart would have gone on anyway
std::optional<Difference> answeredAndSilent(const Trial&);
/// Hosts that refuse to scroll, or set something, when they are asked; or want no chart any more
std::optional<Difference> heededAndAsked(const Trial&);
/// Daylight saving looks like data that are an hour later.
std::optional<Difference> summerAndLater(const Trial&);

/// Pictures in files, in memory, on the clipboard and on paper are what the screen shows.
std::optional<Difference> exportedAndShown(const Trial&);
std::optional<Difference> printedAndShown(const Trial&);
/// Tables that are drawn over themselves stay as they are.
std::optional<Difference> tablesDrawnAgain(const Trial&);

/// Points without values change nothing.
std::optional<Difference> paddedAndShort(const Trial&);
/// Appended values are there as if the host had given all of them.
std::optional<Difference> appendedAndGiven(const Trial&);
/// Only labels tell in what unit the data are.
std::optional<Difference> sameInOtherUnits(const Trial&);

/// Dates of another year that has the same calendar
std::optional<Difference> sameCalendar(const Trial&);

/// Charts that a host makes side by side know nothing of each other.
std::optional<Difference> besideAnother(const Trial&);

/// A page of points looks as if the chart had no others.
std::optional<Difference> pagedAndAlone(const Trial&);

/// No text lies on another one or is cut off.
std::optional<Difference> readableTexts(const Trial&);

/// Other sizes have the same names at the same places; numbers are as many as there is room for.
std::optional<Difference> sameLayout(const Trial&);
/// A large file is as easy to read as a small one.
std::optional<Difference> largeAndSmallFile(const Trial&);
/// Axis labels and marks of data lie where their values are.
std::optional<Difference> valuesAtTheirPlaces(const Trial&);
/// Under the mouse and at the data cursor stands the value of the data there.
std::optional<Difference> readValues(const Trial&);
/// Beside a data point stand its own values.
std::optional<Difference> labeledPoints(const Trial&);

/// Bars that lie or are stacked, and the slices of a flat pie, are as large as their values.
std::optional<Difference> sizesOfValues(const Trial&);

/// Where data points are told to lie something is drawn, and nothing beyond the plotting area.
std::optional<Difference> drawnData(const Trial&);

/// One value that stands out from thousands
void oneInACrowd(Trial&, Random&);
/// One cell of a surface in another color
void oneColorInACrowd(Trial&, Random&);
/// The same in stacks of percents and histograms
void oneOfTheShares(Trial&, Random&);
/// Without it the picture is another one.
std::optional<Difference> seenAndTakenAway(const Trial&);
/// Also in recordings, in other programs and on paper that have half the room. Of colored contours only a
/// high one: a low one is a hole, which the outline around it may close there.
std::optional<Difference> seenInHalfTheSize(const Trial&);

/// The color of a subset is that of the sample at its name.
std::optional<Difference> legendOfSubsets(const Trial&);

/// Two parts of a chart that hosts choose each for itself
void twoFeatures(Trial&, Random&);
/// What the chart shows with each of them alone it shows with both.
std::optional<Difference> togetherAndAlone(const Trial&);

/// Data as text say what the chart has.
std::optional<Difference> exportedData(const Trial&);

/// The trial as a program
std::string codeOf(const Trial&);
