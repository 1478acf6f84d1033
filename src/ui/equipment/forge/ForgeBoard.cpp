/*
 * Translates between wear positions and the control ids of the board. Taps leave as signals that
 * carry the position, and the pages answer with showLevel() or showActivation(). Both go through
 * setActivationShown(), so a position shows either its picture and level or its activation panel.
 */
#include "ui/equipment/forge/ForgeBoard.h"

#include "game/items/numbering.h"

namespace equipment {

namespace {

// An activation panel's button and price have the two ids after its own: position 0 has panel 670,
// button 671 and price 672.
struct BoardPlace {
    int button, level, picture, activation;
    int activationButton() const { return activation + 1; }
    int activationPrice() const { return activation + 2; }
};
// Control ids, by wear position.
constexpr BoardPlace boardPlaces[items::MAX_BASE_EQUIP_COUNT] = {
    {38, 41, 582, 670}, {42, 45, 585, 676}, {22, 25, 584, 673}, {18, 21, 580, 667}, {26, 29, 588, 679},
    {46, 49, 590, 682}, {30, 33, 592, 685}, {50, 53, 594, 688}, {54, 57, 598, 694}, {34, 37, 596, 691}};

}

ForgeBoard::ForgeBoard(Q8Dialog& forge) : forge(forge) {
    // mark() puts this marker on top of a position button, so it must let taps through.
    selection.touchable = false;
    for (int position = 0; position < items::MAX_BASE_EQUIP_COUNT; ++position) {
        const BoardPlace& place = boardPlaces[position];
        forge.get<Q8Component>(place.button).onTap([this, position] { pressed(position); });
        forge.get<Q8Button>(place.activationButton()).onTap([this, position](Triggered& tap) {
            // Ends the tap here, so that it is not also handled as a press on the position.
            tap.stopped = true;
            activationPressed(position);
        });
        setActivationShown(position, false);
    }
}

void ForgeBoard::moveInto(Q8TouchSheet& sheet) {
    sheet.addChild(panel);
    panel.setPosition(0, 0);
    sheet.freshLocal();
}

void ForgeBoard::mark(int position) {
    forge.get<Q8Component>(boardPlaces[position].button).addChild(selection);
    selection.setPosition(-2, -1);
}

// Switches the activation panel off first, since an earlier call may have left it in place of the
// level.
void ForgeBoard::showLevel(int position, std::string level, Colour colour) {
    setActivationShown(position, false);
    forge.get<Q8Label>(boardPlaces[position].level).setText(std::move(level), colour);
}

void ForgeBoard::showActivation(int position, std::string price, Colour colour) {
    setActivationShown(position, true);
    forge.get<Q8Label>(boardPlaces[position].activationPrice()).setText(std::move(price), colour);
}

void ForgeBoard::setActivationShown(int position, bool shown) {
    const BoardPlace& place = boardPlaces[position];
    forge.get<Q8Panel>(place.activation).setVisible(shown);
    forge.get<Q8Panel>(place.picture).setVisible(!shown);
    forge.get<Q8Label>(place.level).setVisible(!shown);
}

}
