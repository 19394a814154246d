#pragma once

/// What the library reports about misuse and trouble while debugging is switched on. The texts are in the
/// string table under these numbers.
enum class DebugMessage : int {
    ErrorCreatingObject = 50002,
    PageWidthZero = 50003,
    PageHeightZero = 50004,
    IllegalExportDimension = 50005,
    IllegalExportAspect = 50006,
    NoRasterCapabilities = 50007,
    ObjectsNotDestroyed = 50008,
    InvalidHandle = 50009,
    NullData = 50010,
    NullDestination = 50011,
    UnknownProperty = 50012,
    OutOfMemory = 50013,
    InvalidCreateArguments = 50014,
    InvalidObjectType = 50015,
    InvalidLoadArgument = 50016,
    InvalidStoreArgument = 50017,
    InvalidResetAction = 50018,
    NullFileName = 50019,
    InvalidBitmapDimensions = 50020,
    InvalidData = 50021,
    WrongObjectType = 50022,
    ForcingReinitializeGraph = 50023,
    ForcingReinitializeSGraph = 50024,
    ForcingReinitializePieChart = 50025,
    ForcingReinitializeAndReset = 50026,
    ForcingReset = 50027,
    InvalidSubsetIndex = 50028,
    InvalidPointIndex = 50029,
    InvalidStatisticCode = 50030,
    NoGuiApplication = 50031,
    NoFonts = 50032,
    TooFewValues = 50033,
    MethodNotDrawn = 50034,
    StackingLocked = 50035,
    IsNumber = 50036,
    IsText = 50037,
    IsArray = 50038,
    IsReadByCell = 50039,
    NoStateFile = 50040,
    EmptyTextSkipped = 50041,
    TableNotShown = 50042,
    IsReadOnly = 50043,
    NoLogarithms = 50044,
};

/// Messages are written while this is not 0.
extern int debugOutput;

/// Never throws: a message never changes what it is about.
void debugMessage(DebugMessage message) noexcept;
/// Also while debugging is off: it is switched on through a chart, and this says why there is none.
void urgentMessage(DebugMessage message) noexcept;
