#pragma once

namespace events {

void installWorship();

}
