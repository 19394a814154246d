#pragma once

/// What imageResetPending can ask for, when it is not 0.
enum PendingReset {
    /// A new picture at the next paint
    RESET_PICTURE = 1,
    /// The cached bitmap is ahead of the recorded picture: a new one only when the bitmap does not serve
    RESET_RECORDING = 2,
    /// The window was resized while a picture was made for it
    RESET_RESIZED = 3,
};

/// What has changed since the last Reinitialize; points that are drawn onto the picture show the first.
enum ChangedParts { DATA_CHANGED = 1, SETTINGS_CHANGED = 2 };

/// What has to happen before the next picture.
struct PendingWork {
    /// Some ChangedParts
    int reinitPending = 0;
    int imageResetPending = 0;
    /// The last Reinitialize found the chart drawable
    int readyToDraw = 0;
    /// The last picture had room for what it shows, or else is empty
    bool isComposed = false;
};
