#pragma once

#include "game/hints/IconTip.h"

namespace events {

// The hint code of the tab at which the server-opening events begin. A hint counts whatever its state is. Empty: none of them decides.
std::string_view firstOpeningTab(const hints::Hints&);

}
