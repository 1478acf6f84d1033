#pragma once

// The guide that has a new player buy an item for the own job in the mall.
namespace guide {

constexpr int mallGuide = 2;
void guideToTheMallUnlessBought(); // starts it anew if the bag lacks that item

}
