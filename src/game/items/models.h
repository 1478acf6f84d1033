#pragma once

namespace items {

void installModels(); // call it once, at the start

}
