#pragma once

#include "engine/component/Q8Dialog.h"

// Connects the buttons of a menu about a player. `name` must live as long as the buttons, because a tap uses its current value.
// The layout may lack some buttons.
//
//     wireNameMenu(*this, menuName, {{36, startPrivateChat}, {37, viewEquipment}, {40, add2FriendList}});
template <class Owner> // a dialog or a page
void wireNameMenu(Owner& owner, const std::string& name,
                  std::initializer_list<std::pair<int, void (*)(const std::string& name)>> buttons) {
    for (const auto& [id, act] : buttons)
        if (Q8Button* button = owner.template find<Q8Button>(id)) button->onTap([&name, act] { act(name); });
}
