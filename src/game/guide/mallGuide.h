#pragma once

// The guide that leads a new player to an item for his job in the mall.
namespace guide {

constexpr int mallGuide = 2;
void guideToTheMallUnlessBought(); // starts it anew if the bag lacks that item

}
