#pragma once

#include "ui/widgets/ClaimButton.h"

namespace events {

constexpr Colour COLOR_CAN{0xFFFFCC}, COLOR_CANT{0x999999}; // the captions of usable and unusable buttons

// Looks that several pages use. The layouts of these pages need `"appendatlas": "ui_events"`.
namespace looks {
ClaimLook kfan();  // with the layout's caption; hidden once claimed
ClaimLook anniu(); // captions "未达成" (not reached) and "领取" (claim); hidden once claimed
ClaimLook ware();  // pictures that say "buy" and "bought"
}

}
