#pragma once

#include "engine/component/Ink.h"
#include "game/items/stItem.h"

#include <optional>

// Properties as texts for the player. Each line is mark-up, and ends with <br>.
namespace items {

using PropList = std::vector<PropRange>;
PropList parsePropCfg(std::string_view); // "6-5,24": the range of properties 6 and 5, and property 24

const std::string& getPropName(int index);
const std::string& getAttackPropName(int job = 0);
bool isPercent(int index);
std::string parsePropValue(int index, i64 value);                        // percentages are in hundredths: 1234 becomes "12.34%"
std::string getEffectPropStr(int index, i64 value, Ink = Ink{0x66FF00}); // without <br>

struct PlainLines {
    bool filterZero = true;
    std::string_view propName; // if not empty: a pattern for the value, used instead of "name: value"
    double fsFactor = -1;      // if above 0, scales the values
    bool fileterLucky = false;
};
std::string parseBasePropStr(const stItemEffect*, const PropList&, const PlainLines& = {}); // empty for null
std::string parseBaseUncertainProp(const PropList&);

struct ColouredLines {
    Ink propColor, valueColor;
    const stItemEffect* strenEffec = nullptr; // its values are shown as a bonus
    std::string_view strenStr;                // the pattern for that bonus; empty: the default
    double fsFactor = -1;                     // above 0: also shows the value times this, as the fight soul's bonus
    bool filterZero = false;
};
std::string parsePropStr(const stItemEffect&, const PropList&, const ColouredLines&);

// Which properties to show for equipment of this quality at this position.
struct TipsProp {
    PropList props, add;
};
std::optional<TipsProp> getBaseTipsProp(int quality, int position, int job = 1);

std::string getRuneNonpProp(const stItem&, int index, int source); // "3-7", without the name
Ink GetNpTxtColor(int grade);
// Name and value of the rune's property from this source, without <br>; empty if there is none.
std::string runeLine(const stItem&, int source);
const std::string& runeSuitBonus(const stItemBase& rune, int pieces); // `pieces` is 3, 5 or 8

}
