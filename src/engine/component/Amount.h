#pragma once

#include "engine/component/Ink.h"
#include "engine/component/TextComponent.h"

// Writes the amounts that the player has and needs into a label, as in "3/5": green when he has enough, else red.
class Amount {
public:
    explicit Amount(TextComponent& label) : label(label) {}

    void show(i64 held, i64 need) {
        lacking = std::max<i64>(need - held, 0);
        label.setText(toText(held) + '/' + toText(need), enough() ? green : red);
    }
    bool enough() const { return lacking == 0; }
    i64 missing() const { return lacking; }

private:
    TextComponent& label;
    i64 lacking = 0;
};
