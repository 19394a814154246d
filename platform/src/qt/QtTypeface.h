#pragma once

#include "platform/src/Fonts.h"

#include <QFont>
#include <QRawFont>

#include <memory>

namespace dvp {

/// A face that Qt finds and shapes. All typefaces are this.
class QtTypeface final : public Typeface {
public:
    QtTypeface(const QString& family, bool bold, bool italic);
    const QRawFont& source(int number) const { return m_sources[std::size_t(number)]; }

private:
    void shape(std::u16string_view letters, Line* line, std::vector<Room>* rooms) const override;
    const Glyph* glyph(const QRawFont& source, quint32 index) const;

    QFont m_font;
    mutable std::vector<QRawFont> m_sources;
    mutable std::unordered_map<std::uint64_t, std::unique_ptr<Glyph>> m_glyphs;
};

} // namespace dvp
