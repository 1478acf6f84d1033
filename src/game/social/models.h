#pragma once

namespace social {

void installModels(); // the part of install() that needs no screens

}
