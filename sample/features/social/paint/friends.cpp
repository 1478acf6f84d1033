/*
 * Builds the pictures of the friends' window and hands `friendPictures` to a static `Painter`.
 */
#include "kit.h"

namespace {

// sample/figures/heroes.cpp paints the friends' heads.
Pictures friendPictures() {
    Pictures all{
        kit::caption("ui_friends", "friendtitle_1", "好友", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_friends", "friend_row_1", 936, 76, [](Canvas& c) { kit::row(c, false); }},
        {"ui_friends", "friend_chosen_1", 936, 76, [](Canvas& c) { kit::row(c, true); }},
    };
    // One arrow serves both buttons: 180 turns it round for `friend_previous`, 0 leaves it as
    // drawn for `friend_next`.
    for (const auto& [name, turn] : {std::pair{"friend_previous", 180}, std::pair{"friend_next", 0}})
        kit::inStates(all, "ui_friends", name, 56, 56,
                      [turn](Canvas& c, kit::State state) { kit::iconButton(c, kit::arrow, turn, false, kit::blueFace, state); });
    return all;
}

const Painter paintsFriends{friendPictures};

}
