#pragma once

#include "engine/component/Q8Label.h"
#include "game/creatures/MainPlayer.h"

// Makes labels always show the player's balances.
//
//     followBalances(*this, {{47, &MainPlayer::m_dwGold}, {48, &MainPlayer::m_dwMoney}});
template <class Owner> // a dialog or a page
void followBalances(Owner& owner, std::initializer_list<std::pair<int, Watched<u32> MainPlayer::*>> labels) {
    for (const auto& [id, purse] : labels) {
        Q8Label& label = owner.template get<Q8Label>(id);
        Watched<u32>& balance = MainPlayer::getme().*purse;
        const auto show = [&label, &balance](u32 = 0) { label.setText(toText(balance.get())); };
        owner.listen(balance.changed, show);
        show();
    }
}
