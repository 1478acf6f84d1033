#pragma once

#include "game/items/Wearer.h"

// The texts of the item tip, as mark-up. An empty text isn't shown.
namespace items {

struct EquipmentTexts {
    std::string binding, position, job, sex, level;
    std::string base;
    std::optional<std::string> casting; // set only for fine-cast equipment
    std::string special, runeSuit, tessaly, partner;
};
// `inShieldShop`: shows this shield's inner power, not that of the worn shield.
EquipmentTexts describeEquipment(const stItem&, const Wearer&, bool inShieldShop = false);
Wearer wearerOf(const stItem&, ContainerType); // the wearer's job decides which properties are shown

struct GoodsTexts {
    std::string requirement, bookJob, description;
};
GoodsTexts describeGoods(const stItem&);

std::string describeWorth(const stItemBase&); // the gains from recycling it and from donating it to the guild

}
