#pragma once

namespace hero {

void installModels(); // the share of install() that needs no screen

}
