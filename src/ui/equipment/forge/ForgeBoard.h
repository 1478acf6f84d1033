#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"

namespace equipment {

// The ten position buttons that the forge's pages share. The visible page contains the board, and only that page changes it.
class ForgeBoard {
public:
    explicit ForgeBoard(Q8Dialog&);

    void moveInto(Q8TouchSheet&);
    void mark(int position);
    void showLevel(int position, std::string level, Colour);
    void showActivation(int position, std::string price, Colour); // in place of the position's picture and level

    Signal<int> pressed, activationPressed; // with the position

private:
    void setActivationShown(int position, bool);

    Q8Dialog& forge;
    Q8Panel& panel = forge.get<Q8Panel>(15);
    Q8Panel& selection = forge.get<Q8Panel>(439);
};

}
