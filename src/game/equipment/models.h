#pragma once

namespace equipment {

void installModels(); // call it once, at the start

}
