#pragma once

#include "game/hints/IconTip.h"

namespace events {

// Which tab the dialog of the server-opening events shows first: the hint code of a tab that has a hint, whatever the hint's state. Empty: no tab
// has one.
std::string_view firstOpeningTab(const hints::Hints&);

}
