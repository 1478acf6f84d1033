#pragma once

#include "game/hints/IconTip.h"

namespace events {

// The hint code of the tab that the dialog of the server-opening events shows first. Empty if no hint decides it.
std::string_view firstOpeningTab(const hints::Hints&);

}
