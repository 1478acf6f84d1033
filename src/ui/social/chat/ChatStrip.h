#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "engine/display/Tweens.h"
#include "ui/social/chat/HistoryRows.h"
#include "ui/social/chat/HoldToTalk.h"

namespace social {

// A message in the strip. Text beyond its third line is cut off.
class chatControlPanel final : public Row {
public:
    explicit chatControlPanel(const Q8Component& pattern);
    void setword(std::string markup);

private:
    Q8Label& label = get<Q8Label>(414);
};

// The HUD's part of the chat: the latest lines, the buttons that record voice messages, and the Enter key.
class ChatStrip final : public Page {
public:
    explicit ChatStrip(Q8Dialog& frame);

private:
    void onShow() override { redraw.request(); }
    void showLines();
    void wireRecordButtons();
    void changeChatsize(bool tall);
    Point restingPlace() const;

    Q8Panel& area = get<Q8Panel>(546);
    Q8Panel& tipIcons = get<Q8Panel>(370); // above the strip; moves up when the strip grows
    const float lowTipsY = tipIcons.y();
    HistoryRows<chatControlPanel> rows{get<Q8ListBox>(411), get<Q8Panel>(413), Chat::getme().stripHistory()};
    HoldToTalk talk{get<Q8Panel>(415), get<Q8Animation>(418), get<Q8Label>(419), HoldToTalk::Sliding::goesOn};
    Glide glide{area};
    Redraw redraw{*this, [this] { showLines(); }};
    bool isTall = false;
    int lastPressed; // the only record button that the low strip shows
};

}
