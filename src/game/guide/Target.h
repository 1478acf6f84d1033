#pragma once

#include "engine/component/Q8Component.h"

namespace guide {

// Names a control for the tutorial. Call `findControl` at each use, because dialogs and their rows are created and destroyed.
//
//     kind                                          index
//     button                                        an id, or "close"
//     panel, label, tabbutton, animation            an id
//     panel2, panel3                                "OUTER#INNER"; the control with the id INNER
//     point                                         anything; finds the dialog itself
//     MainIcon                                      a picture's name; the HUD's activity icon with that picture
//     listbox                                       "ANY#TYPE"; the HUD's row for the quest of that type
//     touchsheet                                    "SHEET" or "SHEET#CHILD"; the cell that offers `item`, or its control CHILD
//     clonepanel                                    never found
//     any other                                     the id of a control of any type
//
// Icons, quest rows, skills and wares have no id. Their dialog finds them with `Q8Dialog::nameTargets`, by the kinds in `named`.
struct Target {
    std::string_view dialog; // its registered name; empty: the HUD
    std::string_view kind;
    std::string_view index;
    int item = 0;
};

namespace named {
constexpr const char* icon = "icon";   // an activity icon, by its picture's name
constexpr const char* quest = "quest"; // a quest's row, by the quest's type
constexpr const char* skill = "skill"; // a slot of the skill ring, by its skill's id
constexpr const char* ware = "ware";   // a ware's cell, by the base id of its item
}

constexpr std::string_view hudDialog = "control";

// Null if the dialog or the control doesn't exist. Also finds hidden controls.
Q8Component* findControl(const Target&);

}
