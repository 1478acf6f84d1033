/*
 * Creates controls from the type names used in layouts. A constant table pairs each name with a
 * function that makes the control, and makeControl searches it from the top.
 */
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8ComboBox.h"
#include "engine/component/Q8ContentPanel.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8JoyStick.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8SliderBar.h"
#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TreeBox.h"

namespace {

// Gives the control classes creators of one common signature, so that a table can hold them as
// plain function pointers.
template <class T> std::unique_ptr<Q8Component> make() { return std::make_unique<T>(); }

// clang-format off
constexpr std::pair<std::string_view, std::unique_ptr<Q8Component> (*)()> types[] = {
    {"panel",       make<Q8Panel>},
    {"imagebox",    make<Q8Panel>},
    {"touchsheet",  make<Q8TouchSheet>},
    {"listbox",     make<Q8ListBox>},
    {"tree",        make<Q8TreeBox>},
    {"edit",        make<Q8Edit>},
    {"combobox",    make<Q8ComboBox>},

    {"label",       make<Q8Label>},
    {"labelbutton", make<Q8LabelButton>},
    {"button",      make<Q8Button>},
    {"tabbutton",   make<Q8TabButton>},
    {"tab",         make<Q8Tab>},
    {"checkbox",    make<Q8CheckBox>},
    {"sliderbar",   make<Q8SliderBar>},
    {"progressbar", make<Q8ProgressBar>},
    {"joystick",    make<Q8JoyStick>},
    {"animation",   make<Q8Animation>},
};
// clang-format on

}

// The name must match exactly, including its case. An unknown name gives null, which the caller
// has to handle.
std::unique_ptr<Q8Component> makeControl(std::string_view type) {
    // Inside the loop, make is the function of the table entry and hides the template of that
    // name.
    for (const auto& [name, make] : types)
        if (name == type) return make();
    return nullptr;
}
