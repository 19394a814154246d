/*
 * Records drawing as one PDF document at a time and passes it on when it is complete, either to
 * the lp program or into the printer's own file. The painter draws on the writer, the writer fills
 * the stream and the stream fills the file. startPage lends that painter to the base class and
 * endPage takes it back; endDoc finishes the PDF, then delivers it. They share m_document, which
 * is null between documents, so calls out of order get SP_ERROR.
 */
#include "platform/src/qt/PrinterDevice.h"
#include "platform/src/qt/Texts.h"

#include <QProcess>
#include <QTemporaryFile>

#include <utility>

namespace dvp {

namespace {

/// The same pixels from each Qt: some round those of a page down, others to the nearest.
PainterDevice::Traits traitsOf(const QPageLayout& layout, int density)
{
    const QSize page = layout.fullRectPoints().size();
    const QMargins margins = layout.marginsPoints();
    // Each length is rounded by itself before the margins are taken off: at a density of 600, 595
    // points become 4958 pixels, and two margins of 12 points, 100 pixels each, leave 4758.
    const auto toPixels = [=](int points) { return qRound(points / (72.0 / density)); };
    return {TECHNOLOGY_PRINTER, toPixels(page.width()) - toPixels(margins.left()) - toPixels(margins.right()),
        toPixels(page.height()) - toPixels(margins.top()) - toPixels(margins.bottom()), density};
}

/// Hands a finished file to the print system.
bool submit(const std::string& printer, const QString& title, const QPageSize& paper, const QString& file)
{
    QProcess program;
    program.start(QStringLiteral("lp"),
        {"-d", QString::fromStdString(printer), "-t", title, "-o", "media=" + paper.key(), "--", file});
    // The caller's temporary file goes with its document, so lp must be done with it first. The
    // wait yields false when lp cannot start or takes over 30 seconds.
    return program.waitForFinished() && program.exitStatus() == QProcess::NormalExit &&
           program.exitCode() == 0;
}

} // namespace

PrinterDevice::PrinterDevice(Printer printer, const QPageLayout& layout)
    : PainterDevice(traitsOf(layout, printer.density)), m_printer(std::move(printer)), m_layout(layout)
{}

PrinterDevice::~PrinterDevice()
{
    abortDoc();
}

void PrinterDevice::setAbortProc(AbortProc proc, void* user)
{
    m_abortProc = proc;
    m_abortUser = user;
}

bool PrinterDevice::goOn()
{
    if (!m_document)
        return true;
    if (m_document->isCancelled)
        return false;
    // The procedure delivers messages: one of them may end the document.
    const bool stopped = m_abortProc && !m_abortProc(m_abortUser);
    // A cancel sticks: later calls return false without asking, and endPage and endDoc report
    // SP_APPABORT.
    if (m_document && stopped)
        m_document->isCancelled = true;
    return m_document && !m_document->isCancelled;
}

int PrinterDevice::startDoc(const std::string& name)
{
    if (m_document)
        return SP_ERROR;
    const AtDisk atDisk;
    auto document = std::make_unique<Document>();
    document->name = ToQString(name.substr(0, 255));
    if (m_printer.file.empty()) {
        auto temporary = std::make_unique<QTemporaryFile>();
        if (!temporary->open())
            return SP_ERROR;
        document->file = std::move(temporary);
    } else {
        document->replacement.emplace(m_printer.file.c_str());
        document->file = std::make_unique<QFile>(QFile::decodeName(document->replacement->path().c_str()));
        if (!document->replacement->IsOpen() || !document->file->open(QIODevice::WriteOnly))
            return SP_ERROR;
    }
    document->stream = std::make_unique<PageStream>(*document->file);
    document->writer = std::make_unique<QPdfWriter>(document->stream.get());
    document->writer->setTitle(document->name);
    document->writer->setResolution(m_printer.density);
    document->writer->setPageLayout(m_layout);
    // Only a complete chain becomes the open document; a return before this destroys the local one
    // and leaves the device ready for another startDoc.
    m_document = std::move(document);
    return 1;
}

int PrinterDevice::startPage()
{
    if (!m_document || m_document->inPage)
        return SP_ERROR;
    if (!goOn())
        return SP_APPABORT;
    Document& document = *m_document;
    // One painter serves the whole document: begin opens the first page, newPage the later ones.
    const bool isReady = document.painter.isActive() ? document.writer->newPage()
                                                     : document.painter.begin(document.writer.get());
    if (!isReady)
        return SP_ERROR;
    document.inPage = true;
    setPainter(&document.painter);
    return 1;
}

int PrinterDevice::endPage()
{
    if (!m_document || !std::exchange(m_document->inPage, false))
        return SP_ERROR;
    setPainter(nullptr);
    return m_document->isCancelled ? SP_APPABORT : 1;
}

int PrinterDevice::endDoc()
{
    if (!m_document)
        return SP_ERROR;
    setPainter(nullptr);
    // Moved out so that it is destroyed on each way out, whatever the result, and startDoc can
    // open the next.
    const std::unique_ptr<Document> document = std::move(m_document);
    if (document->isCancelled || AtWork::hasFailed())
        return SP_APPABORT;
    if (!document->painter.isActive())
        return 1; // without a page nothing is printed
    // Ending the painter writes the rest of the PDF, so it must come before deliver asks whether
    // all has arrived.
    return document->painter.end() && deliver(*document) ? 1 : SP_ERROR;
}

int PrinterDevice::abortDoc()
{
    // The base class must let go of the painter before the document that holds it is destroyed.
    setPainter(nullptr);
    return std::exchange(m_document, nullptr) ? 1 : SP_ERROR;
}

bool PrinterDevice::deliver(Document& document) const
{
    QFile& file = *document.file;
    if (!document.stream->hasArrived())
        return false;
    if (!document.replacement)
        return submit(m_printer.info.name, document.name, m_layout.pageSize(), file.fileName());
    const AtDisk atDisk;
    file.close();
    return document.replacement->Commit();
}

} // namespace dvp
