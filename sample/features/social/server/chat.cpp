/*
 * Passes on what players say and lets simulated travellers talk, so that the chat isn't silent. A
 * message from a client enters at `echo`, which sends it to the visitors of its channel or, for a
 * whisper, to one target. Most lines go through `say`, which drops those from a name that the
 * listener has blocked. The travellers' remarks run on a timer that renews itself, with the
 * position in the list kept in the role's state.
 */
#include "features/social/server/chat.h"

#include "engine/runtime/Base64.h"
#include "features/social/server/relations.h"
#include "features/social/server/team.h"
#include "game/social/chat/ChatLine.h"

namespace social::server {

namespace {

constexpr Milliseconds untilFirstRemark = 10s, betweenRemarks = 20s, untilReply = 1s;

// The item's record is binary, so it's put into Base64 to travel inside the text, behind the
// sword's name and a comma.
std::string linkToFineSword() {
    const items::stChatItemMsgStr sword{
        .dwBaseID = 2004, .dwCount = 1, .nps = {{.btNpType = items::PROP_INDEX_LUCKY, .dwNpNum = 2}}};
    return "<i>秋水剑," + Base64::encode(asText(wire::encode(sword))) + "</i>";
}

// The chat messages of the travellers (players that the server simulates).
std::vector<ChatMessageEnDecoder> travellersRemarks() {
    constexpr u32 vipLevel12 = 1 << 18;
    const auto remark = [](Channel channel, std::string_view name, std::string words, u32 vip = 0) {
        return ChatMessageEnDecoder{.btChatType = channel, .szName = name, .dwVip = vip, .szChatMsg = std::move(words)};
    };
    return {remark(Channel::CHAT_TYPE_REFMSG, "叶听雨", "今天镇上好热闹，有人一起去打狼吗？"),
            remark(Channel::CHAT_TYPE_WORLD, "顾星河", placeText({1001, 36, 34, "青石镇"})),
            remark(Channel::CHAT_TYPE_WORLD, "白若兰", "刚打到一把" + linkToFineSword() + "，运气真好！", vipLevel12),
            remark(Channel::CHAT_TYPE_REFMSG, "柳如烟", "洞里那个大家伙力气很大，新来的朋友记得多带些药，最好结伴再去。")};
}

struct RemarksHeard {
    std::size_t count = 0;
};

// The block counts for the listener only. The speaker isn't told that his line was dropped.
void say(Visitor& listener, const ChatMessageEnDecoder& line) {
    if (!hasBlocked(listener, line.szName)) listener.send(line);
}

void chatter(Visitor& visitor) {
    const auto remarks = travellersRemarks();
    // The count goes up after its use, so the remarks run 0, 1, 2, 3 and then 0 again. A remark
    // from a blocked name uses up its turn too.
    say(visitor, remarks[visitor.role.state<RemarksHeard>().count++ % remarks.size()]);
    visitor.after(betweenRemarks, [&visitor] { chatter(visitor); });
}

// A name that the realm knows as a role is never a traveller's, even if a figure in the world
// bears it.
bool isTravellersName(Realm& realm, const std::string& name) {
    return !realm.find(name) && std::ranges::any_of(realm.world.inhabitants(), [&](const Inhabitant& one) {
        const auto* looks = std::get_if<PlayerIntoViewDecoder>(&one.looks);
        return looks && std::string{looks->szShowName} == name;
    });
}

void deliverWhisper(Visitor& visitor, const ChatMessageEnDecoder& whisper) {
    // A connection that has been replaced is passed over, so that the whisper reaches the one that
    // is in use.
    for (Visitor* each : visitor.realm.visitors)
        if (!each->isReplaced && each->role.info.szName == whisper.szTargetName) return say(*each, whisper);
    if (!isTravellersName(visitor.realm, whisper.szTargetName)) return visitor.notice("对方不在线");
    // Sender and target change places for the answer.
    const ChatMessageEnDecoder reply{.btChatType = Channel::CHAT_TYPE_PRIVATE,
                                     .szName = whisper.szTargetName,
                                     .szTargetName = whisper.szName,
                                     .szChatMsg = "幸会！路上有事尽管找我。"};
    // The reply is captured by value, because `whisper` is only a reference and the timer fires
    // after this function has returned.
    visitor.after(untilReply, [&visitor, reply] { say(visitor, reply); });
}

// Only the clan and the group channel narrow the circle of listeners. The ids come from the looks
// of both players.
bool isMeantFor(const Visitor& listener, const Visitor& speaker, Channel channel) {
    const auto& hears = std::get<PlayerIntoViewDecoder>(listener.self.looks).feature;
    const auto& speaks = std::get<PlayerIntoViewDecoder>(speaker.self.looks).feature;
    if (channel == Channel::CHAT_TYPE_CLAN) return hears.dwClanId == speaks.dwClanId;
    return channel != Channel::CHAT_TYPE_GROUP || hears.btGroupId == speaks.btGroupId;
}

void echo(Visitor& visitor, const ChatMessageEnDecoder& said) {
    if (said.szChatMsg.starts_with('@')) return; // a game master's command
    ChatMessageEnDecoder line = said;
    // This must come before the line is passed on, so that listeners get it as `CHAT_TYPE_REFMSG`.
    if (line.btChatType == Channel::CHAT_TYPE_LASTTIME) line.btChatType = Channel::CHAT_TYPE_REFMSG;
    if (line.btChatType == Channel::CHAT_TYPE_PRIVATE) {
        // The speaker gets his own whisper back first. `deliverWhisper` then looks after the
        // target, or tells the speaker that nobody of that name is there.
        visitor.send(line);
        return deliverWhisper(visitor, line);
    }
    for (Visitor* each : visitor.realm.visitors)
        if (isMeantFor(*each, visitor, line.btChatType)) say(*each, line);
}

void greetAtTeleporter(Visitor& visitor, const VisitNPCEncoder& visit) {
    constexpr int teleporter = 10;
    const Inhabitant* npc = visitor.realm.world.find(visit.dwtmpid);
    // The visit names an inhabitant by his temporary id, which may no longer exist, so a missing
    // one is ignored like any other NPC.
    if (!npc || npc->npcId() != teleporter) return;
    visitor.answer("Chat_Directions");
    askFriendship(visitor, "萧子墨");
    sendTeamInvitation(visitor);
}

// For tools/screencheck: sends messages in several channels.
bool sayEverything(Visitor& visitor, const Fields<' '>&) {
    // Sends directly and hides the function `say` here, so block lists have no effect on these
    // lines.
    const auto say = [&](Channel channel, std::string_view name, std::string_view target, std::string words) {
        visitor.send(
            ChatMessageEnDecoder{.btChatType = channel, .szName = name, .szTargetName = target, .szChatMsg = std::move(words)});
    };
    const std::string own = visitor.role.info.szName, pen = "[2区]踏雪寻梅的旅人";
    for (const ChatMessageEnDecoder& remark : travellersRemarks()) visitor.send(remark);
    say(Channel::CHAT_TYPE_CLAN, "铁无双", "", "今晚八点集合，不见不散。");
    say(Channel::CHAT_TYPE_GROUP, "沈长风", "", voiceText({"我在东门等你们", "https://voice.invalid/1", 12s}));
    say(Channel::CHAT_TYPE_PRIVATE, own, pen, "好久不见！");
    say(Channel::CHAT_TYPE_PRIVATE, pen, own, "是啊，改天一起喝茶。");
    return true;
}

}

void installChat(Realm& realm) {
    realm.on(echo);
    realm.on(greetAtTeleporter);
    // The first remark comes 10 seconds after `emptied`, the next ones after 30, 50 and so on,
    // since `chatter` sets the next timer itself.
    realm.listen(realm.emptied, [](Visitor& visitor) { visitor.after(untilFirstRemark, [&visitor] { chatter(visitor); }); });
    realm.answers.addWord("sayEverything", 0, sayEverything);
}

}
