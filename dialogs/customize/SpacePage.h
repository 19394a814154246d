#pragma once

#include "dialogs/customize/CustomizePage.h"

/// A page of a 3-D graph. What its host and its user choose separately stays as it is seen while the page
/// puts the other copy in force.
class SpacePage final : public CustomizePage {
public:
    /// Keeps the plotting methods, too.
    enum class Methods { Left, Kept };

    SpacePage(RBaseEnt& chart, std::span<const PageRow> rows, Methods methods)
        : CustomizePage(chart, rows), m_methods(methods)
    {}

    void StartCustoms() override;

private:
    Methods m_methods;
};
