#pragma once

namespace events {

void installRedPackets();

}
