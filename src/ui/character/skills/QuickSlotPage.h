/*
 * Declares the view with its two lists, the circle of slots and the current choice. Each cell
 * carries the Slot value it offers, and the cells, the choice and the slots are compared by that
 * value. Changes of the skills or of the item store reach the cells through the two Redraw
 * members.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "ui/character/skills/SkillSetSlot.h"
#include "ui/widgets/itembox.h"

namespace character {

// The skills tab's second view, where the player puts skills and items into the quick-cast slots.
class QuickSlotPage final : public Page {
public:
    explicit QuickSlotPage(Q8Dialog& frame);

private:
    struct skill_itemCell : Row {
        using Row::Row;
        Q8Panel& selection = get<Q8Panel>(359);
        combat::Slot offer;
    };
    struct item_itemcell : Row {
        using Row::Row;
        Q8Panel& selection = get<Q8Panel>(363);
        itembox box{*this, items::TYPE_SHOW, true};
        combat::Slot offer;
    };

    // Any wish for this page opens the slot view, whatever the wish contains.
    void onWish(const Wish&) override { setQuickP(); }

    void setQuickP();
    void showView(bool shown);
    void buildSkillCells();
    void buildItemCells();
    void buildSlots();

    void showList(bool ofItems);
    void freshSkills();
    void freshItem();

    void choose(combat::Slot skill, combat::Slot item);
    void place(SkillSetSlot&);
    void clearAll();

    Q8Panel& view = get<Q8Panel>(179);
    Q8TouchSheet& skillList = get<Q8TouchSheet>(356);
    Q8TouchSheet& itemList = get<Q8TouchSheet>(360);
    Rows<skill_itemCell> skillCells{skillList, get<Q8Panel>(357), {.at = {50, 50}, .columns = 3, .pitch = {120, 120}}};
    // Has no grid of its own, because freshItem() positions the cells by what the player owns.
    Rows<item_itemcell> itemCells{itemList, get<Q8Panel>(361)};
    std::array<Q8Panel, 24> emptyFrames;
    Rows<SkillSetSlot> slots{view, get<Q8Panel>(183)};
    Image backdrop;
    LateTexture backdropPicture;

    combat::Slot chosenSkill, chosenItem; // a tap on a skill clears `chosenItem`, but a tap on an item keeps `chosenSkill`
    // Both callbacks use the cells and the choice above. Being declared last, these members are
    // destroyed first.
    Redraw redrawSkills{*this, [this] { freshSkills(); }};
    Redraw redrawItems{*this, [this] { freshItem(); }};
};

}
