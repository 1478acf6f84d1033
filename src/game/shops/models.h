#pragma once

namespace shops {

void installModels(); // the part of install() that needs no screen

}
