#pragma once

namespace events {

void installModels(); // the share of install() that needs no screen

}
