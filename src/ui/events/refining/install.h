#pragma once

namespace events {

void installRefining();

}
