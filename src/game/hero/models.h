#pragma once

namespace hero {

void installModels(); // call it once, at the start

}
