#pragma once

namespace instances {

void installClimbingTrial();

}
