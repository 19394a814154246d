#pragma once

/// What imageResetPending can ask for, when it is not 0.
enum PendingReset {
    /// A new picture at the next paint
    RESET_PICTURE = 1,
    /// The cached bitmap is ahead of the recorded picture: a new one only when the bitmap does not serve
    RESET_RECORDING = 2,
};
