#pragma once

namespace instances {

void installValley();

}
