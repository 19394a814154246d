#pragma once

/// The text under this number, or null. All that users read is here; "&" marks access keys in menus.
const char* findText(int id);
