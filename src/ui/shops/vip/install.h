#pragma once

namespace shops {

void installVip();

}
