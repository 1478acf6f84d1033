/*
 * Builds ready-made looks for claim buttons, with one skin, caption or colour choice for each
 * claim state.
 */
#include "ui/events/claimLooks.h"

namespace events {

ClaimLook looks::kfan() {
    return {.notYet = {.skin = "kfan1", .colour = COLOR_CANT},
            .claimable = {.skin = "kfan2", .colour = COLOR_CAN},
            .claimed = {.hidden = true}};
}

ClaimLook looks::anniu() {
    return {.notYet = {.skin = "anniu2", .caption = "未达成", .colour = COLOR_CANT},
            .claimable = {.skin = "anniu", .caption = "领取", .colour = COLOR_CAN},
            .claimed = {.hidden = true}};
}

// The front picture tells the states apart here, so the button stays visible after the purchase.
ClaimLook looks::ware() {
    return {.notYet = {.skin = "kfan1", .front = "goumai"},
            .claimable = {.skin = "kfan2", .front = "goumai"},
            .claimed = {.skin = "kfan1", .front = "yigoumai"}};
}

}
