#pragma once

#include "ui/widgets/ClaimButton.h"

namespace events {

constexpr Colour COLOR_CAN{0xFFFFCC}, COLOR_CANT{0x999999}; // the captions of usable and unusable buttons

// Looks that several buttons or lists share. Their pictures are in the pack "ui_events".
namespace looks {
ClaimLook kfan();  // for the events after a merge of servers: keeps the layout's caption; hidden once claimed
ClaimLook anniu(); // for the contest of those events: captions "未达成" (not reached) and "领取" (claim); hidden once claimed
ClaimLook ware();  // pictures that say "buy" and "bought"
}

}
