#pragma once

#include "platform/src/PainterDevice.h"
#include "platform/src/Printers.h"

#include "platform/files.h"

#include <QFile>
#include <QPdfWriter>

#include <memory>
#include <optional>

namespace dvp {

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
