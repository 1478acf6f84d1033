/*
 * Fills one row of the chat window, answers taps on it and draws the bubble of a voice message.
 * `setMessage` keeps the shared line and lays out the text first, because the bubble's place and
 * the row's height follow from the label. From then on the bubble follows `VoiceChat` through its
 * signal.
 */
#include "ui/social/chat/chatMessage.h"

#include "game/script/LuaScript.h"
#include "game/social/chat/VoiceChat.h"
#include "game/social/chat/lineMarkup.h"
#include "ui/widgets/itemshowpanel.h"

#include <cmath>

namespace social {

namespace {

enum BubbleControl { speakerAnimation = 29, lengthLabel = 31 };

// Grows evenly up to 60 seconds and then stays: 30 seconds give 80 + 330 * 0.5 = 245, and 90
// seconds give 410.
float bubbleWidth(Milliseconds length) {
    constexpr float shortest = 80, range = 330;
    constexpr std::chrono::duration<float> longest = 60s;
    return std::round(shortest + range * std::min(length / longest, 1.f));
}

void showLinkedItem(const items::stItem& item, Point at) { itemshowpanel::getme().showitempanel(item, items::TYPE_SHOW, at); }

}

chatMessage::chatMessage(const Q8Component& pattern) : Row(pattern) {
    setX(0);
    label.onTap([this](Triggered& event) { onLineTapped(event); });
}

void chatMessage::setMessage(SharedLine shown, const Q8Panel& bubblePattern, bool withSnapshots) {
    line = std::move(shown);
    opensSnapshots = withSnapshots;
    label.setText(lineMarkup(*line, LineStyle::window));
    if (const auto* voice = std::get_if<VoiceMessage>(&line->body)) addBubble(bubblePattern, voice->length);
    setHeight(label.y() + label.height() + (bubble ? bubble->height() : 0));
}

// At most one of the branches answers, in this order: place, snapshot, plain item link, sender's
// menu. A plain link counts only in a line without a sender. The line's command runs in addition.
void chatMessage::onLineTapped(Triggered& event) {
    const SharedLine tapped = line; // its command may destroy this row
    const items::ItemLink* linked = opensSnapshots ? tapped->firstLink(true) : nullptr;
    const items::ItemLink* referenced = tapped->sender.empty() ? tapped->firstLink(false) : nullptr;

    if (const auto* place = std::get_if<SharedPlace>(&tapped->body)) {
        walkToSharedPlace(*place);
    } else if (linked && !linked->snapshot->nps.empty() && items::getItemBase(linked->baseId)) {
        showLinkedItem(linked->snapshot->item(), event.at);
    } else if (referenced) {
        showLinkedItem({.dwBaseID = referenced->baseId, .dwCount = 1}, event.at);
    } else if (!tapped->sender.empty() && !isOwnLine(*tapped)) {
        event.stopped = true; // else the list's handler would hide the menu that `nameTapped` opens
        nameTapped(tapped->sender);
    }
    if (!tapped->command.empty()) LuaScript::getme().script(tapped->command);
}

void chatMessage::addBubble(const Q8Panel& pattern, Milliseconds length) {
    addChild(bubble.emplace(pattern));
    bubble->setY(label.y() + label.height());
    bubble->setWidth(bubbleWidth(length));
    dressBubble("voice_message1_as");

    Q8Label& seconds = bubble->get<Q8Label>(lengthLabel);
    seconds.setX(bubble->width());
    // Rounds to the nearest second: 1499 ms show as 1 and 1500 ms as 2.
    seconds.setPlainText(toText((length + 500ms) / 1s) + '"');

    listen(bubble->touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began) VoiceChat::getme().toggle(line);
    });
    listen(VoiceChat::getme().playbackChanged, [this] { followPlayback(); });
    followPlayback();
}

void chatMessage::dressBubble(const std::string& picture) {
    constexpr int endWidth = 20; // only the part between the ends stretches
    const TextureRef texture = bubble->atlases().find(picture);
    if (!texture) return;
    // For a picture 100 wide, the stretching part starts at 20 and is 60 wide.
    bubble->setBgImage(picture, formatText("#%d,0,%d,%d", endWidth, texture->framewidth - 2 * endWidth, texture->frameheight));
}

void chatMessage::followPlayback() {
    Q8Animation& speaker = bubble->get<Q8Animation>(speakerAnimation);
    const bool plays = VoiceChat::getme().playsByTap(line);
    // Without a change nothing is touched. So the first call, for a message that isn't playing,
    // keeps the picture for unplayed ones, and only a stop after playing replaces it.
    if (plays == speaker.running()) return;
    if (plays) {
        speaker.setBgImage("voice_speeker", "1,2,3");
        speaker.start();
    } else {
        speaker.stop();
        dressBubble("voice_message_as"); // the picture for played messages
    }
}

}
