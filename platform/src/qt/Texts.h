#pragma once

#include "platform/src/CodePages.h"

#include <QString>

namespace dvp {

/// For texts that belong to no chart: UTF-8 when they are that.
inline QString ToQString(std::string_view text)
{
    return QString::fromStdU16String(Decode(text, 0));
}

/// The same letters, which must stay.
inline QString Borrowed(std::u16string_view letters)
{
    return QString::fromRawData(reinterpret_cast<const QChar*>(letters.data()), qsizetype(letters.size()));
}

} // namespace dvp
