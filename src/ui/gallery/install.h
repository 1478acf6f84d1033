#pragma once

namespace gallery {

void install();

}
