/*
 * Finds the library's texts, bitmaps and cursors by number, through one instance made on first
 * use. A text comes from the translation if that has it, otherwise from the built-in table.
 */
#include "resources/LibraryResources.h"

#include "resources/Cursors.h"
#include "resources/StringTable.h"
#include "resources/Tiles.h"

LibraryResources& LibraryResources::instance()
{
    // Never destroyed: charts may still want a text while the process ends.
    static auto& resources = *new LibraryResources;
    return resources;
}

const char* LibraryResources::text(int id) const
{
    const char* translated = translation.Find(id);
    return translated ? translated : findText(id);
}

std::span<const std::uint8_t> LibraryResources::bitmap(int id) const
{
    return tileFile(id);
}

const Resources::Cursor* LibraryResources::cursor(int id) const
{
    return findCursor(id);
}
