#pragma once

namespace guild {

void installModels(); // the part of install() that needs no screens

}
