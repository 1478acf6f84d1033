#pragma once

namespace instances {

void installGuildInstances();

}
