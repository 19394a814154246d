#pragma once

#include "platform/src/qt/PainterDevice.h"
#include "platform/src/qt/Printers.h"

#include "platform/files.h"
#include "platform/work.h"

#include <QFile>
#include <QPdfWriter>

#include <memory>
#include <optional>

namespace dvp {

/// On its way to a file. Whoever writes a PDF does not ask whether all has arrived: the disk may be full.
class PageStream : public QIODevice {
public:
    explicit PageStream(QFile& file) : m_file(file) { open(WriteOnly); }
    bool hasArrived()
    {
        const AtDisk atDisk;
        return m_isWhole && m_file.flush();
    }

protected:
    qint64 readData(char*, qint64) override { return -1; }
    qint64 writeData(const char* data, qint64 size) override
    {
        const AtDisk atDisk;
        const qint64 written = m_file.write(data, size);
        m_isWhole = m_isWhole && written == size;
        return written;
    }

private:
    QFile& m_file;
    bool m_isWhole = true;
};

/// A printer's context: one document after the other, each from start to end or not at all. Pages are written
/// as PDF, which goes where the printer takes it only when the document is complete.
class PrinterDevice final : public PainterDevice {
public:
    PrinterDevice(Printer printer, const QPageLayout& layout);
    ~PrinterDevice() override;

    void setAbortProc(AbortProc proc, void* user);
    int startDoc(const std::string& name);
    int startPage();
    int endPage();
    int endDoc();
    int abortDoc();

    bool goOn() override;

private:
    /// What exists while a document is open; parts of it go in the reverse order.
    struct Document {
        std::optional<FileReplacement> replacement; ///< for a PDF printer's file
        std::unique_ptr<QFile> file;
        std::unique_ptr<PageStream> stream;
        std::unique_ptr<QPdfWriter> writer;
        QPainter painter;
        QString name;
        bool inPage = false;
        bool isCancelled = false;
    };
    bool deliver(Document& document) const;

    Printer m_printer;
    QPageLayout m_layout;
    AbortProc m_abortProc = nullptr;
    void* m_abortUser = nullptr;
    std::unique_ptr<Document> m_document;
};

} // namespace dvp
