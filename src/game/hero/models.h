#pragma once

namespace hero {

void installModels(); // registers the handler of the heroes' states; call it once, at the start

}
