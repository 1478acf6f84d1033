/*
 * Builds the three looks of a claim button from one skin and two caption numbers that each page
 * may override.
 */
#pragma once

#include "engine/config/BdfManager.h"
#include "ui/events/claimLooks.h"

namespace events {

// The look of the hall's claim buttons.
struct HallButton {
    std::string unusableSkin = "rewardHall_btnGray2";
    int claimCaption = 12, claimedCaption = 1;

    ClaimLook look() const {
        // Shared by two states: only skin and colour tell notYet from claimable.
        const std::string& claim = text("btnText", claimCaption);
        return {.notYet = {.skin = unusableSkin, .caption = claim, .colour = COLOR_CANT},
                .claimable = {.skin = "rewardHall_btn2", .caption = claim, .colour = COLOR_CAN},
                .claimed = {.skin = unusableSkin, .caption = text("btnText", claimedCaption), .colour = COLOR_CANT}};
    }
};

}
