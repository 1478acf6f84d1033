#pragma once

namespace items {

void installModels(); // the share of install() that needs no screen

}
