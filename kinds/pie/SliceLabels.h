#pragma once

#include "kinds/pie/PieOutline.h"
#include "platform/gdi.h"

#include <cstddef>
#include <string>
#include <vector>

class Canvas;
class PieChart;

/// The texts around the pie. Each one is composed and measured once; the same pieces are then placed and
/// drawn.
class SliceLabels {
public:
    /// `scale` changes the label font of the pass.
    SliceLabels(const PieChart& chart, HDC dc, double scale);
    ~SliceLabels();
    SliceLabels(const SliceLabels&) = delete;
    SliceLabels& operator=(const SliceLabels&) = delete;

    /// How large the letters are
    static SIZE LetterOf(const PieChart& chart, double scale);
    /// How many labels of that height stand above one another in the area
    static std::size_t RoomIn(const RECT& area, int height);
    std::size_t MostOnOneSide() const;
    /// Finds a place for every label, so that none covers another or the pie. False when they are too many
    /// for the height of the area: then those of the smallest slices are left out.
    bool Place(const PieGeometry& pie, const RECT& area);
    /// How far the placed labels reach beyond the area on each side; 0 where they stay inside. Names count up
    /// to where their label is `widest`.
    RECT Overflow(const RECT& area, int widest) const;
    /// Cuts the names that reach beyond the area.
    void CutNames(const RECT& area);
    /// The lines from the slices to their labels, then the texts.
    void DrawLeaders(const PieGeometry& pie) const;
    void DrawTexts(Canvas& canvas) const;
    /// Lists the slices that have no place of their own in the pie, at the bottom of the area.
    void DrawFootnote(const RECT& area, Canvas& canvas) const;

private:
    /// Part of a text in one font.
    struct Piece {
        std::string text;
        bool bold = false;
        int width = 0;
    };
    /// Pieces stand in reading order.
    struct Label {
        std::vector<Piece> number;
        std::vector<Piece> name;
        int width = 0;
        int numberWidth = 0;
        bool shown = true;
        bool atRight = true;
        double wantedY = 0; ///< of its middle, had it all the room
        POINT bend = {};    ///< of its leader
        RECT rect = {};
    };

    std::vector<Piece> composeNumber(const PieSlice& slice) const;
    std::vector<Piece> composeName(const PieSlice& slice) const;
    Piece measured(std::string text, bool bold) const;
    void measure(Label& label) const;
    void cutName(Label& label, int widest) const;
    std::vector<std::size_t> labelsAt(bool right) const;
    bool placeSide(const PieGeometry& pie, const PieOutline& outline, const RECT& area, bool right);
    /// Where the leader of a slice bends if nothing else is in the way
    PieGeometry::Point wantedBend(
        const PieGeometry& pie, const PieOutline& outline, const PieSlice& slice, bool right) const;
    void placeBeside(const PieGeometry& pie, const PieOutline& outline, std::size_t index, double top);
    int drawPieces(int x, int y, const std::vector<Piece>& pieces, Canvas& canvas) const;

    const PieChart& m_chart;
    HDC m_dc;
    int m_height;
    int m_width;
    int m_leaderGap; ///< between a leader and its text
    int m_clear;     ///< between labels and slices
    HFONT m_plainFont;
    HFONT m_boldFont;
    std::vector<Label> m_labels; ///< one for each drawn slice
};
