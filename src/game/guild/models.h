#pragma once

namespace guild {

void installModels(); // call it once, at the start

}
