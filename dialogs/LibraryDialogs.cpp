#include "dialogs/LibraryDialogs.h"

#include "dialogs/ExportDialog.h"

DialogFactory libraryDialogs()
{
    DialogFactory factory;
    factory.exportPicture = ExportDialog::make;
    return factory;
}
