#pragma once

namespace instances {

void installBosses();

}
