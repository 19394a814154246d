/*
 * Fills a DialogFactory with the make functions of the library's own dialogs, so that whoever
 * holds the factory can open one without including its class.
 */
#include "dialogs/LibraryDialogs.h"

#include "dialogs/ExportDialog.h"
#include "dialogs/MaximizeDialog.h"
#include "dialogs/PrintDialog.h"
#include "dialogs/PrintProgressBox.h"
#include "dialogs/TextExportDialog.h"
#include "dialogs/customize/CustomizeDialog.h"

DialogFactory libraryDialogs()
{
    DialogFactory factory;
    factory.customize = CustomizeDialog::make;
    factory.exportPicture = ExportDialog::make;
    factory.exportText = TextExportDialog::make;
    factory.print = PrintDialog::make;
    factory.printProgress = PrintProgressBox::make;
    factory.maximize = MaximizeDialog::make;
    return factory;
}
