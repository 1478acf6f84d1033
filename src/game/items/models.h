#pragma once

namespace items {

void installModels(); // the part of install() that needs no screen

}
