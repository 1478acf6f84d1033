#pragma once

namespace events {

void installModels(); // the part of install() that needs no screen

}
