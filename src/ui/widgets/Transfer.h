#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/Questions.h"

// A window that has the server take the player somewhere goes when he is there. A change of map closes it anyway, so this is for places on the
// map where he stands. A refusal leaves it open.
//
//     Transfer transfer{*this};
//     if (order("ChuanSongYuanMove", group, index)) transfer.ordered();
class Transfer {
public:
    explicit Transfer(Q8Dialog& window) {
        window.listen(MainPlayer::getme().jumped, [this, &window](bool endsWalk) {
            if (endsWalk && Questions::getme().isAnswerDue(orderedAt)) window.Close();
        });
    }
    void ordered() { orderedAt = Clock::getme().now(); }

private:
    Milliseconds orderedAt = Milliseconds::min();
};
