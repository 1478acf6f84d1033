#pragma once

namespace equipment {

void installModels(); // the part of install() that needs no screen

}
