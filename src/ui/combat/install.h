#pragma once

namespace combat {

void install();

}
