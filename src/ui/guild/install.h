#pragma once

namespace guild {

void install();

}
