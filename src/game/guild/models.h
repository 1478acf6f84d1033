#pragma once

namespace guild {

void installModels(); // the share of install() that needs no screen

}
