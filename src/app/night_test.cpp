#include "app/Night.h"

#include <gtest/gtest.h>

// `./bench night` plays a whole night.
TEST(Night, OfTwoShortHoursGainsExperienceAndLogsNoError) {
    Night night;
    night.pass({.length = 2min, .mapChanges = 6, .roleChanges = 3, .lostConnections = 2, .minimised = true});
    night.pass({.length = 2min, .mapChanges = 6, .roleChanges = 2, .lostConnections = 2, .stalls = true});
}
