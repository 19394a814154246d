#include "dialogs/LibraryDialogs.h"

#include "dialogs/ExportDialog.h"
#include "dialogs/PrintDialog.h"
#include "dialogs/TextExportDialog.h"

DialogFactory libraryDialogs()
{
    DialogFactory factory;
    factory.exportPicture = ExportDialog::make;
    factory.exportText = TextExportDialog::make;
    factory.print = PrintDialog::make;
    return factory;
}
