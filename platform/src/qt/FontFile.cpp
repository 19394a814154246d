/*
 * Asks fontconfig for the nearest installed font and accepts it only when it is exactly the one
 * wanted. A pattern is built, completed by the configuration and matched; the answer is then
 * compared property by property before Qt opens its file.
 */
#include "platform/src/qt/FontFile.h"

#include <fontconfig/fontconfig.h>

#include <memory>

namespace dvp {

namespace {

struct DestroyPattern {
    void operator()(FcPattern* pattern) const { FcPatternDestroy(pattern); }
};
using Pattern = std::unique_ptr<FcPattern, DestroyPattern>;

// A key that the font lacks leaves the pointer null, which becomes an empty string.
QString textIn(const Pattern& font, const char* key)
{
    FcChar8* text = nullptr;
    FcPatternGetString(font.get(), key, 0, &text);
    return QString::fromUtf8(reinterpret_cast<const char*>(text));
}

// Gives -1 for a missing key, which equals no weight, slant or index compared here.
int numberIn(const Pattern& font, const char* key)
{
    int number = -1;
    FcPatternGetInteger(font.get(), key, 0, &number);
    return number;
}

} // namespace

QRawFont FontFromFile(const QString& family, bool bold, bool italic, int size)
{
    const int weight = bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR;
    const int slant = italic ? FC_SLANT_ITALIC : FC_SLANT_ROMAN;
    const Pattern wanted(FcPatternCreate());
    FcPatternAddString(
        wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family.toUtf8().constData()));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, weight);
    FcPatternAddInteger(wanted.get(), FC_SLANT, slant);
    FcPatternAddBool(wanted.get(), FC_OUTLINE, FcTrue);
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result = FcResultNoMatch;
    const Pattern found(FcFontMatch(nullptr, wanted.get(), &result));
    // A regular file that is to be made bold by whoever draws it goes for a bold one.
    FcBool isThin = FcFalse;
    if (found)
        FcPatternGetBool(found.get(), FC_EMBOLDEN, 0, &isThin);
    // Fontconfig answers with its nearest font, so a family that is not installed comes back as
    // another one. The file is loaded without naming a face, hence index 0.
    const bool isSame = found && !isThin && textIn(found, FC_FAMILY) == family &&
                        numberIn(found, FC_WEIGHT) == weight && numberIn(found, FC_SLANT) == slant &&
                        numberIn(found, FC_INDEX) == 0;
    return isSame ? QRawFont(textIn(found, FC_FILE), size, QFont::PreferNoHinting) : QRawFont();
}

} // namespace dvp
