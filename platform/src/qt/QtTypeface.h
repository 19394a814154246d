#pragma once

#include "platform/src/Fonts.h"

#include <QFont>
#include <QRawFont>

#include <memory>
#include <optional>

namespace dvp {

/// A face that Qt finds and shapes. All typefaces are this.
class QtTypeface final : public Typeface {
public:
    QtTypeface(const QString& family, bool bold, bool italic);

    /// A font that letters come from.
    struct Source {
        QRawFont font;
        /// Where it lacks the bold letters that were asked for: how far left of itself each is drawn again.
        double thickening = 0;
    };
    /// For a painter.
    Source source(int number) const;
    /// False when letters are boxes.
    bool hasLetters() const;

private:
    void shape(std::u16string_view letters, Line* line, std::vector<Room>* rooms) const override;
    bool placeFromFile(const QString& letter, Line& line) const;
    const Glyph* glyph(const QRawFont& font, quint32 index) const;
    double thickeningOf(const QRawFont& source) const;

    QFont m_font;
    QRawFont m_file; ///< for single letters, where it could be found without Qt
    mutable std::optional<QRawFont> m_painted;
    mutable std::vector<Source> m_sources;
    mutable std::unordered_map<std::uint64_t, std::unique_ptr<Glyph>> m_glyphs;
};

} // namespace dvp
