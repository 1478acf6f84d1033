#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/display/Tweens.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The sliding panel that `questpanel` fills, and the pictures that announce a new or a completed quest.
class QuestArea final : public HudPage {
public:
    explicit QuestArea(Q8Dialog& frame);

private:
    void placeBelow(Q8Panel&);
    void slide();
    void announce(int status);

    Q8Panel& sliding = get<Q8Panel>(70);
    Q8Button& button = get<Q8Button>(157);
    Glide panelGlide{sliding}, buttonGlide{button};
    Flipbook words{get<Q8Panel>(135)};
    std::string_view lastWords;
};

}
