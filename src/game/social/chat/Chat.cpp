/*
 * Incoming messages are parsed at once, then wait in `queue`, from which a frame callback moves
 * them one by one into the histories. System lines from scripts join the same queue and so keep
 * their place among the others. After a line is stored, `lineShown` and `historiesChanged` tell
 * the screens about it. For writing, the selected tab and the last used channel together decide
 * the destination, and typed text is first tried as a local command.
 */
#include "game/social/chat/Chat.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Stage.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/log.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/GmTools.h"
#include "game/hud/Hud.h"
#include "game/hud/codes.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/DialogCommands.h"
#include "game/script/notice.h"
#include "game/social/chat/lineMarkup.h"
#include "game/social/chat/localCommands.h"
#include "game/travel/Travel.h"

namespace social {

namespace {

// A full queue needs at least 80 × 32 ms = 2.56 s to drain. A longer burst loses its oldest lines.
constexpr std::size_t mostWaitingLines = 80, allLinesLimit = 40, channelLimit = 20, stripLimit = 21;
constexpr Milliseconds betweenLines = 32ms, betweenPlaces = 10s;

// Joins the text again, which was split at its backticks.
hud::Head wholeHead(const ScriptMsg& message) {
    std::string whole = message.code;
    for (const std::string& field : message.data) whole += '`' + field;
    return hud::Head{whole};
}

}

void ChatHistory::add(SharedLine line) {
    // Removing before adding keeps the size within `limit`, which must be at least 1.
    if (lines.size() == limit) lines.pop_front();
    lines.push_back(std::move(line));
    // This keeps growing while the size stands still at `limit`. A screen that remembers 45 and
    // now reads 48 has missed three lines.
    ++everAdded;
}

Chat::Chat() : strip(stripLimit) {
    // The keys set up here also decide in `distribute` which channels have a tab. `history` throws
    // for a channel that isn't among them.
    histories.emplace(allLines, allLinesLimit);
    for (const Channel channel : {Channel::CHAT_TYPE_REFMSG, Channel::CHAT_TYPE_WORLD, Channel::CHAT_TYPE_CLAN,
                                  Channel::CHAT_TYPE_GROUP, Channel::CHAT_TYPE_PRIVATE})
        histories.emplace(channel, channelLimit);
    MsgProc::getme().on(scope, [this](const ChatMessageEnDecoder& message) { receive(message); });
}

void Chat::claimSystemLines() {
    DialogCommands& commands = DialogCommands::getme();
    // The handlers look the chat up when a message arrives, so they don't hold on to one instance.
    for (const char* code : {"99+2+", "99+3+"})
        commands.claim({.name = "control", .code = code},
                       [](const ScriptMsg& message) { getme().addSystemLine(wholeHead(message)[2]); });
    commands.claim({.name = "control", .code = "99+5+"},
                   [](const ScriptMsg& message) { getme().addSystemLine(wholeHead(message).from(2)); });
}

// Reading

void Chat::receive(const ChatMessageEnDecoder& message) {
    if (openTestLog) filelog("chat", message.szName, message.szChatMsg);
    if (message.btChatType == Channel::CHAT_TYPE_CENTER) {
        stagenoticelabel::getme().setValue(message.szChatMsg);
        if (message.szChatMsg.find("强制断线") != std::string::npos) {
            Session::getme().kickReason = message.szChatMsg;
            // A second notice starts the two minutes anew, so the older countdown can't clear the
            // newer reason.
            kickExpected.stop();
            const auto forget = [](int seconds) {
                if (seconds == 120) Session::getme().kickReason.clear(); // the notice meant somebody else
            };
            kickExpected = scope.every(1s, forget, 120); // unlike `after`, it doesn't count while the program is paused
        }
    }
    ChatLine line = parseChatLine(message);
    // The banner appears at once, though the same line still has to wait in the queue. It must be
    // built before the line is moved away.
    if (message.boBanner) hud::Hud::getme().broadcast(bodyMarkup(line));
    AddChat(std::move(line));
}

void Chat::addSystemLine(std::string markup) {
    // Without a sender, the text counts as the server's, so its mark-up works and isn't escaped.
    AddChat(parseChatLine({.btChatType = Channel::CHAT_TYPE_SYSTEM, .szChatMsg = std::move(markup)}));
}

void Chat::AddChat(ChatLine line) {
    if (queue.size() == mostWaitingLines) queue.pop_front();
    queue.push_back(std::move(line));
    // The timer runs only while lines wait, so `showSingleChat` can rely on a front element.
    if (!pace.running()) pace = scope.everyFrame([this] { showSingleChat(); });
}

void Chat::showSingleChat() {
    const Milliseconds now = Clock::getme().now();
    const bool isLogicFrame = Stage::getme().boFreeDraw;
    // Outside PROG_GAME the lines stay queued, and the newest 80 survive the wait.
    if (Session::getme().progress() != PROG_GAME || isLogicFrame || now - lastShowChat < betweenLines) return;
    lastShowChat = now;
    // The histories and listeners share this one object. `VoiceChat` recognises a tapped line by
    // its pointer, so copies wouldn't match.
    const auto line = std::make_shared<const ChatLine>(std::move(queue.front()));
    queue.pop_front();
    if (queue.empty()) pace.stop();
    distribute(line);
}

void Chat::distribute(const SharedLine& line) {
    const Channel channel = line->channel;
    // `allLines` has a history too. Without the first test, a line of that channel would be added
    // to it twice.
    const bool hasTab = channel != allLines && histories.contains(channel);
    const bool isSystems = channel == Channel::CHAT_TYPE_SYSTEM || channel == Channel::CHAT_TYPE_SYSTEMNOTICE;
    const bool isOwnWhisper = channel == Channel::CHAT_TYPE_PRIVATE && isOwnLine(*line);

    histories.at(allLines).add(line);
    if (hasTab) histories.at(channel).add(line);
    // A line of CHAT_TYPE_CENTER, for example, has no tab and isn't a system line, so it appears
    // only under `allLines`.
    if ((hasTab || isSystems) && !isOwnWhisper) strip.add(line);
    lineShown(line);
    historiesChanged();
}

void Chat::clear() {
    // `everAdded` and the queue are left alone, so lines that still wait appear after the
    // clearing.
    for (auto& [channel, history] : histories) history.lines.clear();
    strip.lines.clear();
    historiesChanged();
}

// Writing

void Chat::selectTab(Channel channel) {
    selectedTab = channel;
    destinationChanged();
}

void Chat::setPrivateChat(std::string name) {
    privateName = std::move(name);
    lastUsed = Channel::CHAT_TYPE_PRIVATE;
    // This comes last because it emits `destinationChanged`, whose listeners should already see
    // the new name.
    selectTab(Channel::CHAT_TYPE_PRIVATE);
}

ChatDestination Chat::destination() const {
    const Channel channel = selectedTab == allLines ? lastUsed : selectedTab;
    return {channel, channel == Channel::CHAT_TYPE_PRIVATE ? privateName : ""};
}

std::optional<ChatDestination> Chat::useDestination() {
    const ChatDestination next = destination();
    if (next.channel == Channel::CHAT_TYPE_PRIVATE && next.target.empty()) {
        notice("请先选择私聊对象");
        return std::nullopt;
    }
    // After a line to the clan, the tab `allLines` keeps writing to the clan. A refused private
    // line leaves the channel as it was.
    lastUsed = next.channel;
    return next;
}

bool Chat::SendChat(const std::string& typed) {
    // Local commands come first, so they work even when a private line has no target yet.
    if (runLocalCommand(typed)) return true;
    const auto to = useDestination();
    return to && hud::sendChatMsg(typed, to->channel, to->target);
}

void Chat::sharePlace() {
    const gamemap& map = gamemap::getme();
    const Milliseconds now = Clock::getme().now();
    if (textHoldsId("mapnosend", 1, map.m_nMapID)) return notice("该地图无法发送坐标");
    if (placeSharedAt && now - *placeSharedAt <= betweenPlaces) return notice("操作频繁，请稍后再试");
    const MapCell cell = MainPlayer::getme().cell();
    // Only a successful send starts the ten seconds, so a failed attempt can be repeated
    // immediately.
    if (SendChat(placeText({map.m_nMapID, cell.x, cell.y, map.m_szMapName}))) placeSharedAt = now;
}

void walkToSharedPlace(const SharedPlace& place) {
    // Both refusals need two different maps. Walking within one event map is still possible.
    const int here = gamemap::getme().m_nMapID;
    if (here != place.map && textHoldsId("targetmap", 1, here)) return notice("请先前往对应地图");
    if (here != place.map && textHoldsId("targetmap", 1, place.map)) return notice("请前往对应的活动地图");
    travel::Travel::getme().ChatMoveTo(place.map, place.x, place.y);
}

}
