#pragma once

namespace equipment {

void installModels(); // the share of install() that needs no screen

}
