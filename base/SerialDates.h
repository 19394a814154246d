#pragma once

#include "dvtypes.h"

// Dates as numbers: whole days since an epoch that the date mode (1 to 3) chooses, and the time as a
// fraction.

bool isDateMode(int mode);

/// 0 for a mode that doesn't exist.
double serialDate(const DVDATE& date, int mode);

/// Writes what the number tells. A time without a day leaves the day of `date` as it was, and a mode that
/// doesn't exist leaves all of it.
void readSerialDate(double serial, int mode, DVDATE& date);
/// The whole day that it reads.
double dayOf(double serial);
