#pragma once

#include "game/items/Wearer.h"

// What the item tip says. All texts are mark-up, and an empty one is a block that doesn't show.
namespace items {

struct EquipmentTexts {
    std::string binding, position, job, sex, level;
    std::string base;
    std::optional<std::string> casting; // set if the piece was cast last
    std::string special, runeSuit, tessaly, partner;
};
// `inShieldShop`: a shield's inner power is that of its row, not of the one that the player wears.
EquipmentTexts describeEquipment(const stItem&, const Wearer&, bool inShieldShop = false);
Wearer wearerOf(const stItem&, ContainerType); // whose job its properties are read for

struct GoodsTexts {
    std::string requirement, bookJob, description;
};
GoodsTexts describeGoods(const stItem&);

std::string describeWorth(const stItemBase&); // what recycling it and donating it to the guild bring

}
