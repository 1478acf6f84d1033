#pragma once

namespace shops {

void installModels(); // call it once, at the start

}
