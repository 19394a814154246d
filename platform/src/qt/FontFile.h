#pragma once

#include <QRawFont>

namespace dvp {

/// The font as its file has it, or an invalid one when exactly this is not installed. Qt reads about all
/// fonts before it finds the first, which takes long where there are thousands.
QRawFont FontFromFile(const QString& family, bool bold, bool italic, int size);

} // namespace dvp
