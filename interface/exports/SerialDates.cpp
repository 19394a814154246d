/*
 * Converts between calendar dates and serial numbers for the host; a null pointer leaves the
 * output as it was.
 */
#include "base/SerialDates.h"
#include "talvordl.h"

void DVcreateserialdate(double* serial, const DVDATE* date, int32_t mode)
{
    if (serial && date && isDateMode(mode))
        *serial = serialDate(*date, mode);
}

void DVdecipherserialdate(const double* serial, DVDATE* date, int32_t mode)
{
    if (serial && date)
        readSerialDate(*serial, mode, *date);
}
