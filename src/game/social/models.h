#pragma once

namespace social {

void installModels(); // the share of install() that needs no screen

}
