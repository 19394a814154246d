#pragma once

#include "Recipe.h"

#include <QImage>

/// All that a host and its users see of a chart.
struct Sight {
    QImage picture;
    Texts facts; ///< hot spots, places of values and published settings, a line each
};

/// A chart for a recipe, in a window of its host or without one.
class SeenChart {
public:
    explicit SeenChart(const Recipe&);
    ~SeenChart();
    SeenChart(const SeenChart&) = delete;
    SeenChart& operator=(const SeenChart&) = delete;
    operator DVH() const { return m_chart; }

    /// Sets all that the recipe says, also where something else was set before, and shows it.
    void make() const;
    /// Takes the settings over as they are.
    void show() const;
    /// What is there now
    Sight sight() const;
    /// The picture without scroll bars, and its size
    QImage picture() const;
    DVSIZE size() const;

private:
    QImage windowed() const;
    QImage played() const;

    const Recipe& m_recipe;
    DVHWND m_window;
    DVH m_chart;
};
