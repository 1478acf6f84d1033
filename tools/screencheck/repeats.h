#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Repeats the tap on each control that orders something: first with time to see each answer, then quickly over a slow connection.
// What counts each time for a patient player must also count for a quick one, at the price that shows. Leaves out the controls in
// `tried`, and adds the others to it.
void repeatOrders(Meeting&, const std::vector<TriedTap>&, std::set<std::string>& tried);

}
