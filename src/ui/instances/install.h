#pragma once

namespace instances {

void install();

}
