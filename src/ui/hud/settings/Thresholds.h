#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Q8SliderBar.h"
#include "engine/component/Rows.h"
#include "game/settings/UserSettings.h"
#include "ui/widgets/itembox.h"

namespace hud {

// A row of the list from which the player chooses the return scroll.
class Drugspanel final : public Row {
public:
    explicit Drugspanel(const Q8Component& pattern);
    void setItemID(int baseId);

private:
    itembox cell{get<Q8Panel>(78), items::TYPE_NO_TIP};
    Q8Label& title = get<Q8Label>(79);
};

// The percentages of life or magic below which a potion or the return scroll is used.
class Thresholds final : public Page {
public:
    explicit Thresholds(Q8Dialog& frame);

    void load(const UserSettings::Record&);
    void save(UserSettings::Record&) const;

private:
    class Threshold {
    public:
        struct Controls {
            int slider, label, holder;
            int pattern; // index of the label's text in the section "settingMsg"
        };
        Threshold(Page&, Controls);

        i8 percent() const;
        void setPercent(int);
        int item() const { return baseId; }
        void setItem(int);

        Q8Panel& holder;

    private:
        Q8SliderBar& slider;
        itembox cell{holder, items::TYPE_NO_TIP};
        int baseId = 0;
    };

    void openChooser();
    void closeChooser();
    void chooseScroll(int baseId);

    Threshold life{*this, {.slider = 220, .label = 151, .holder = 16, .pattern = 10}};
    Threshold magic{*this, {.slider = 221, .label = 144, .holder = 19, .pattern = 11}};
    Threshold scroll{*this, {.slider = 222, .label = 145, .holder = 27, .pattern = 12}};

    Q8Panel& chooser = get<Q8Panel>(201);
    Rows<Drugspanel> choices{get<Q8ListBox>(56), get<Q8Panel>(77), {.pitch = {0, 112}}};
};

}
