#pragma once

#include <array>
#include <optional>
#include <span>

struct DataPlace {
    double x;
    double y;
};

/// The polynomial that runs closest to a number of points: the sum of its squared distances from them, up and
/// down, is the least. It is held as a sum of polynomials that suit the points, so that neither dates nor
/// tiny or huge ranges cost digits.
class PolynomialFit {
public:
    static constexpr int HIGHEST_DEGREE = 9;
    using Coefficients = std::array<double, HIGHEST_DEGREE + 1>;

    /// None when the points stand at too few different x for the degree.
    static std::optional<PolynomialFit> through(std::span<const DataPlace> points, int degree);

    double operator()(double x) const;
    /// Of the powers of x - origin, from the constant on.
    Coefficients coefficients(double origin) const;

private:
    PolynomialFit(std::span<const DataPlace> points, int degree);
    double toUnit(double x) const { return (x - m_middle) / m_reach; }

    int m_degree;
    /// The points lie from -1 to 1 around their middle.
    double m_middle = 0;
    double m_reach = 1;
    /// Each polynomial of the sum is (x - shift) times the last one, less `share` times the one before.
    Coefficients m_shift{};
    Coefficients m_share{};
    Coefficients m_weight{};
};
