#pragma once

// The guide that leads a new player to the mall, to an item for his job.
namespace guide {

constexpr int mallGuide = 2;
void guideToTheMallUnlessBought(); // starts it from its first step if the bag lacks that item

}
