#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/creatures/PlayerController.h"
#include "game/script/Answers.h"

// A window that has the server take the player somewhere goes when he is there, and so does what he was up to. A change of map ends both anyway, so
// this is for places on the map where he stands. A refusal leaves them alone.
//
//     Transfer transfer{*this};
//     if (order("ChuanSongYuanMove", group, index)) transfer.ordered();
class Transfer {
public:
    explicit Transfer(Q8Dialog& window) {
        window.listen(MainPlayer::getme().jumped, [this, &window](bool endsWalk) {
            if (!endsWalk || !Answers::getme().isDue(orderedAt)) return;
            PlayerController::getme().takeOver(PlayerController::TakeOver::order);
            window.Close();
        });
    }
    void ordered() { orderedAt = Clock::getme().now(); }

private:
    Milliseconds orderedAt = Milliseconds::min();
};
