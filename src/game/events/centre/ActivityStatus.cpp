/*
 * Turns the server's entry and the string table's into either a button or a text. Reasons for a
 * refusal are checked first, then the tries that are left, and last the text for a used-up day.
 */
#include "game/events/centre/ActivityStatus.h"

#include "engine/config/BdfManager.h"
#include "game/script/formats.h"

namespace events {

namespace {

ActivityStatus offer(std::string button) { return {.button = std::move(button)}; }
ActivityStatus refusal(std::string words) { return {.words = std::move(words), .ink = RED_COLOR}; }
ActivityStatus usedUp() { return {.words = text("system", 13), .ink = Ink{0x74E60E}}; }

// Missing counts compare 0 with 0, which means no tries are left.
bool hasTriesLeft(const Json& told) { return told.number("curcnt", 0) < told.number("maxcnt", 0); }

}

ActivityStatus ActivityStatus::ofDailyTask(const Json& told, const Json& listed, int level) {
    const bool isLocked = level < told.number("lv", 0);
    const std::string gate = told.text("levelDes", "");
    // The server's text wins over the buttons. For a locked task its words are dropped, and only
    // its presence selects the longer sentence.
    if (const std::string words = told.text("txt", ""); !words.empty())
        return refusal(isLocked ? "达到" + gate + listed.text("txt", "") : words);
    if (isLocked) return refusal(gate);
    if (hasTriesLeft(told)) return offer("立即接取");
    return told.number("buycnt", 0) > 0 ? offer("立即购买") : usedUp();
}

ActivityStatus ActivityStatus::ofMaterialDungeon(const Json& told, const Json& listed, int level, int createdDays) {
    constexpr int boughtFrom = 2;
    const std::string gate = level < listed.number("lv", 0) ? listed.text("levelDes", "") : "";
    // The day is checked before the level so that a player who lacks both sees both reasons.
    if (createdDays < listed.number("createdays", 0)) return refusal(gate + (gate.empty() ? "" : " ") + "明日开启");
    if (level < listed.number("lv", 0)) return refusal(gate);
    if (hasTriesLeft(told)) return offer(listed.number("curcnt", 0) >= boughtFrom ? "立即购买" : "立即前往");
    return usedUp();
}

}
