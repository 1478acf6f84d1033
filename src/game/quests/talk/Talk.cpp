/*
 * Reads an NPC's talk from XML and prepares what the dialog shows: its button, its mark-up and the
 * rewards that fit the player. Talk::read keeps at most one quest option, and button and
 * rewardsFor work from that option.
 */
#include "game/quests/talk/Talk.h"

#include "game/quests/kinds.h"
#include "game/quests/links.h"

#include <pugixml.hpp>

#include <charconv>
#include <sstream>

namespace quests {

namespace {

// 0 unless the whole attribute is a number.
int getIntFromXmlString(pugi::xml_attribute attribute) {
    const std::string_view digits = attribute.value();
    int number = 0;
    // "12a" stops before the end and gives 0. A number too large for an int also gives 0, since
    // from_chars then leaves the result untouched.
    return std::from_chars(digits.begin(), digits.end(), number).ptr == digits.end() ? number : 0;
}

bool isOption(pugi::xml_node q) {
    return getIntFromXmlString(q.attribute("qid")) > 0 &&
           isOneOf(getIntFromXmlString(q.attribute("ty")), {MAINQUEST_ID, BRANCHTASK_ID});
}

Talk::Option readOption(pugi::xml_node q) {
    std::ostringstream rewardList;
    // parseTaskItem takes text, so the parsed node is written out again, raw to add no line breaks
    // or indents. Without a "j" child the list is empty.
    q.child("j").print(rewardList, "", pugi::format_raw);
    return {.isMainQuest = getIntFromXmlString(q.attribute("ty")) == MAINQUEST_ID,
            .text = q.attribute("text").value(),
            .function = q.attribute("f").value(),
            .rewards = items::parseTaskItem(rewardList.str())};
}

}

std::optional<Talk> Talk::read(std::string_view xml) {
    pugi::xml_document document;
    if (!document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8)) return std::nullopt;

    const pugi::xml_node root = document.document_element();
    Talk talk{.npcId = getIntFromXmlString(root.attribute("id")),
              .npcname = root.attribute("npcname").value(),
              .text = root.attribute("text").value()};
    const auto findQ = [&](auto fits) {
        // Searches depth first below the root, so a "q" may sit at any depth and the first fitting
        // one wins.
        return root.find_node([&](pugi::xml_node node) { return std::string_view{node.name()} == "q" && fits(node); });
    };
    talk.isScriptTalk = !findQ([](pugi::xml_node q) { return *q.attribute("isn").value() != '\0'; }).empty();
    if (const pugi::xml_node q = findQ(isOption)) {
        talk.option = readOption(q);
        // Looks through the whole XML, not just the chosen option; without an option the flag
        // stays false.
        talk.startsOrFinishesQuest = mentions(xml, "questfinish") || mentions(xml, "queststart");
    }
    return talk;
}

Talk::Button Talk::button() const {
    // "exit" is tested first, so it closes the dialog even if the function also names a quest
    // step.
    if (!option || mentions(option->function, "exit")) return Button::close;
    if (mentions(option->function, "queststart")) return Button::accept;
    if (mentions(option->function, "questfinish") || mentions(option->function, "everydayfinish")) return Button::complete;
    return Button::close;
}

std::string nameLine(std::string_view name) {
    return name.empty() ? "" : formatText("<font size='26' color='#66cb01'>%s</font>", name);
}

std::string speech(std::string_view name, std::string_view words) {
    return formatText("%s<br><font size='20' color='#ccbfa6'>\t%s</font>", nameLine(name), words);
}

items::Rewards rewardsFor(const Talk::Option& option, int job, int sex) {
    const auto suits = [](int wanted, int own) { return wanted == 0 || wanted == own; };
    items::Rewards rewards;
    for (const items::TaskItem& entry : option.rewards) {
        const stItemBase* row = items::getItemBase(entry.id);
        // A job or sex of 0 suits everyone: equipment for job 2 is dropped for a player of job 1.
        // Other items skip this test, and ids without an item row are left out.
        if (!row || (items::isEquip(*row) && !(suits(row->job, job) && suits(row->sex, sex)))) continue;
        rewards.push_back({.id = entry.id, .count = entry.reward().count});
    }
    return rewards;
}

}
