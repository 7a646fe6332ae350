#pragma once

#include <span>

namespace qv
{

/// What ./bench prints one line for.
struct Measurement {
    const char* name; // ends in its unit
    /// Measures once. It runs several times, and the median counts.
    double (*measure)();
    int runs = 9; // a single one has none before it to warm up
};

std::span<const Measurement> allMeasurements();

double sceneSpritesRatio();
double labelsChangedMs();
double actionsFrameMs();
double tablesLoadMs();
double tablesMemoryMb();
double tablesLookupNs();
double cityScrollRatio();
double cityScrollCpuMs();
double loginApplyMs();
double cityStepMs();
double cityMinuteS();
double windowFrameMs();
double tourSlowFrames();
double cityLoadMs();
double windowOpenMs();
double clientMemoryMb();
double citySheetsMb();
double sheetsDiskMb();
double battleDiskMb();
double battleTexturesMb();
double battleFrameMs();
double replayOpenMs();
double battleCastsFrameMs();
double progressDays();

} // namespace qv
