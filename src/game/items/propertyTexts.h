#pragma once

#include "engine/component/Ink.h"
#include "game/items/stItem.h"

#include <optional>

// Properties as the player reads them. Each line is mark-up, and ends in a break.
namespace items {

using PropList = std::vector<PropRange>;
PropList parsePropCfg(std::string_view); // "6-5,24": a range from property 6 to 5, and property 24

const std::string& getPropName(int index);
const std::string& getAttackPropName(int job = 0);
bool isPercent(int index);
std::string parsePropValue(int index, i64 value); // a percentage is kept in hundredths: 1234 reads "12.34%"
std::string getEffectPropStr(int index, i64 value, Ink = Ink{0x66FF00}); // without a break

struct PlainLines {
    bool filterZero = true;
    std::string_view propName; // a pattern for the value, in place of "name: value"
    double fsFactor = -1;      // above 0 it scales the values
    bool fileterLucky = false; // leaves luck out
};
std::string parseBasePropStr(const stItemEffect*, const PropList&, const PlainLines& = {}); // empty for null
std::string parseBaseUncertainProp(const PropList&);                                        // for values that aren't known yet

struct ColouredLines {
    Ink propColor, valueColor;
    const stItemEffect* strenEffec = nullptr; // its values are added as a bonus
    std::string_view strenStr;                // the pattern for that bonus; empty: the usual one
    double fsFactor = -1;                     // above 0: also shows each value times this, as the bonus of the fight soul
    bool filterZero = false;
};
std::string parsePropStr(const stItemEffect&, const PropList&, const ColouredLines&);

// Which properties a tooltip lists for equipment of a quality at a position.
struct TipsProp {
    PropList props, add;
};
std::optional<TipsProp> getBaseTipsProp(int quality, int position, int job = 1);

std::string getRuneNonpProp(const stItem&, int index, int source); // "3-7", without the name
Ink GetNpTxtColor(int grade);
// Name and value of the rune's property from this source, in the grade's colour and without a break; empty if it has none.
std::string runeLine(const stItem&, int source);
const std::string& runeSuitBonus(const stItemBase& rune, int pieces); // 3, 5 or 8; for 8 it depends on the rebirth level

}
