#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8SliderBar.h"
#include "game/items/tip/ItemTips.h"
#include "ui/widgets/itembox.h"

// Describes an item, with buttons for what the player can do with it. A touch anywhere else hides it.
class itemshowpanel final : public Q8Dialog, public One<itemshowpanel> {
public:
    static constexpr float EQUIP_WIDTH = 610, ITEM_WIDTH = 530;

    itemshowpanel();

    // `corner` is the stage position of its top left corner, if it fits there. It hides together with the dialog `from`.
    void showitempanel(const items::stItem&, items::ContainerType, Point corner, bool inShieldShop = false,
                       const Q8Dialog* from = nullptr);
    const items::stItem& getItem() const { return cell.getStitem(); }

private:
    void fillEquipment(items::ContainerType, bool inShieldShop);
    void fillGoods();
    void offer(const std::vector<items::TipAction>&);
    void setSplitCount(int);

    void stack(Q8Component&);
    void stackText(Q8Label&, std::string);
    void stackBlock(int block, int title, int body, std::string);
    void setPanelWidth(float);
    void modifyPosition(Point corner, float room);

    itembox cell;
    Q8Panel& background = get<Q8Panel>(30);
    Q8Panel& splitRow = get<Q8Panel>(95);
    Q8SliderBar& splitSlider = get<Q8SliderBar>(182);
    int splitCount = 1;
    const Q8Dialog* opener = nullptr; // only to compare: it may have closed
    float bottom = 0;                 // the lower edge of the contents that are already placed
};
