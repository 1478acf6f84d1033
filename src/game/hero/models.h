#pragma once

namespace hero {

void installModels(); // the part of install() that needs no screen

}
