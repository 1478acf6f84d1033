#pragma once

#include "features/items/server/Belongings.h"

// How equipment improves in the sample world. src/ui/equipment/README.md describes the commands that it adds to the server's
// answer files.
namespace equipment::server {

constexpr int activatedLegend = 8; // a bit of `stItem::btBinding`: the player can't take the item off

// Adds 1 to a variable of the character. False if it has already reached `top`.
bool raise(Visitor&, const std::string& counter, int top);

// `200*5 gold*800 for 2015@13` takes 5 of item 200 and 800 gold, and puts item 2015 on equipment position 13. False: the player
// lacks something or has no room. He is told so, and nothing changes.
bool trade(Visitor&, std::string_view terms);

items::stItem* findOwn(Visitor&, Id64);                                       // searches his worn items and his bag; null if none
void setProperty(Visitor&, items::stItem&, int source, int index, int value); // value 0 removes the property; sends the item
void tellItem(Visitor&, const items::stItem&);

void installRules(Realm&);

}
