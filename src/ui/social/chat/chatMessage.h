#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/social/chat/Chat.h"

namespace social {

// One line in a list of the chat window, with a bubble below it if it is a voice message.
class chatMessage final : public Row {
public:
    explicit chatMessage(const Q8Component& pattern);

    // Call it once. If `opensSnapshots`, a tap shows the item that a player has linked in the line.
    void setMessage(SharedLine, const Q8Panel& bubblePattern, bool opensSnapshots);
    Signal<const std::string& /*the sender as received*/> nameTapped;

private:
    void onLineTapped(Triggered&);
    void addBubble(const Q8Panel& pattern, Milliseconds length);
    void dressBubble(const std::string& picture);
    void followPlayback();

    Q8Label& label = get<Q8Label>(21).wrap("topleft");
    std::optional<Row> bubble;
    SharedLine line;
    bool opensSnapshots = false;
};

}
