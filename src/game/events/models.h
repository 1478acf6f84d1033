#pragma once

namespace events {

void installModels(); // call it once, at the start

}
