#pragma once

namespace events {

void installTopUp();

}
