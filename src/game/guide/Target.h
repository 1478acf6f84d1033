#pragma once

#include "engine/component/Q8Component.h"

namespace guide {

// How the table of tutorial steps and the server name a control. It is looked up at each use, since dialogs and their rows are created and destroyed.
//
//     kind                                          index
//     button                                        an id, or "close"
//     panel, label, tabbutton, animation            an id
//     panel2, panel3                                "OUTER#INNER": two ids; the inner control
//     point                                         anything; the dialog itself
//     MainIcon                                      a picture's name; the HUD's activity icon, whatever `dialog` says
//     listbox                                       "ANY#TYPE"; the HUD's row for the quest of that type
//     touchsheet                                    "SHEET" or "SHEET#CHILD"; the cell that offers `item`, or that child of it
//     clonepanel                                    never found
//     any other                                     the id of a control of any type
//
// Icons, quests and wares have no id. Their dialog names them with `Q8Dialog::nameTargets`, under the kinds below.
struct Target {
    std::string_view dialog; // its registered name; empty: the HUD
    std::string_view kind;
    std::string_view index;
    int item = 0;
};

namespace named {
constexpr const char* icon = "icon";   // by its picture's name
constexpr const char* quest = "quest"; // by its type
constexpr const char* skill = "skill"; // its slot of the ring, by its id
constexpr const char* ware = "ware";   // by its item's base id
}

constexpr std::string_view hudDialog = "control";

// Null while the dialog doesn't exist or lacks the control. It creates nothing, and finds hidden controls too.
Q8Component* findControl(const Target&);

}
