#pragma once

#include "platform/app.h"
#include "resources/TextFile.h"

/// The texts, pictures and cursors that the library brings itself. Texts in the user's language go before its
/// own ones.
class LibraryResources : public Resources {
public:
    static LibraryResources& instance();

    const char* text(int id) const override;
    std::span<const std::uint8_t> bitmap(int id) const override;
    const Cursor* cursor(int id) const override;

    TextFile translation;

private:
    LibraryResources() = default;
};
