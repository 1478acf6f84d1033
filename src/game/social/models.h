#pragma once

namespace social {

void installModels(); // call it once, at the start

}
