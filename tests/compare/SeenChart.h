#pragma once

#include "Recipe.h"

#include <QImage>

/// All that a host and its users see of a chart.
struct Sight {
    Texts settings; ///< each as a line
    QImage picture;
    Texts places; ///< hot spots, and the values under some pixels
};

/// What a chart answers when its host asks for a place in the window
DVHOTSPOT spotAt(DVH chart, DVPOINT at);

/// A chart for a recipe, where that says.
class SeenChart {
public:
    /// What a host does when the chart tells it something
    using Reaction = std::function<void(DVH chart, int notification)>;
    explicit SeenChart(const Recipe&, Reaction = {});
    ~SeenChart();
    SeenChart(const SeenChart&) = delete;
    SeenChart& operator=(const SeenChart&) = delete;
    operator DVH() const { return m_chart; }

    /// Sets all that the recipe says, also where something else was set before, and shows it.
    void make() const;
    /// The whole picture anew, from the same settings
    void renew() const;
    /// What is there now
    Sight sight() const;
    /// The picture without scroll bars, and its size
    QImage picture() const;
    DVSIZE size() const;
    /// Everything there is to see: scroll bars, too, and what should have been painted again
    QImage shown() const;

private:
    static int64_t hear(int32_t, uint32_t message, uint64_t, int64_t lparam, void* self);
    QImage played() const;

    const Recipe& m_recipe;
    Reaction m_reaction;
    QImage m_drawnByHost;
    DVHWND m_window = 0;
    DVH m_chart = 0;
};
