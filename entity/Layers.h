/*
 * Keeps one handle per layer, indexed by the enumerator, so begin and end walk Front, Legend,
 * Labels, Data and not the drawing order of LAYERS.
 */
#pragma once

#include <array>
#include <cstddef>

/// Layers of the picture.
enum class Layer : std::size_t { Front, Legend, Labels, Data };
/// From the lowest to the highest
constexpr std::array LAYERS = {Layer::Data, Layer::Front, Layer::Legend, Layer::Labels};

template <class Handle>
class PerLayer {
public:
    Handle& operator[](Layer layer) { return m_handles[static_cast<std::size_t>(layer)]; }
    Handle operator[](Layer layer) const { return m_handles[static_cast<std::size_t>(layer)]; }
    auto begin() const { return m_handles.begin(); }
    auto end() const { return m_handles.end(); }

private:
    // Sized by LAYERS: a layer missing there would index past the end.
    std::array<Handle, LAYERS.size()> m_handles{};
};
