#pragma once

namespace shops {

void installModels(); // the share of install() that needs no screen

}
