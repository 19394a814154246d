#pragma once

#include "platform/app.h"

/// The texts, pictures and cursors that the library brings itself.
class LibraryResources : public Resources {
public:
    static const LibraryResources& instance();

    const char* text(int id) const override;
    std::span<const std::uint8_t> bitmap(int id) const override;
    const Cursor* cursor(int id) const override;

private:
    LibraryResources() = default;
};
