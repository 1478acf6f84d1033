#pragma once

#include "game/items/Wearer.h"

// The texts of the item tip. All are mark-up. The tip leaves out the block of an empty text.
namespace items {

struct EquipmentTexts {
    std::string binding, position, job, sex, level;
    std::string base;
    std::optional<std::string> casting; // set if fine casting was the last change to its properties
    std::string special, runeSuit, tessaly, partner;
};
// `inShieldShop`: a shield's inner power is read from its row, not from the shield that the player wears.
EquipmentTexts describeEquipment(const stItem&, const Wearer&, bool inShieldShop = false);
Wearer wearerOf(const stItem&, ContainerType); // his job decides which of the item's properties are shown

struct GoodsTexts {
    std::string requirement, bookJob, description;
};
GoodsTexts describeGoods(const stItem&);

std::string describeWorth(const stItemBase&); // what recycling it and donating it to the guild bring

}
