#pragma once

#include "ui/hud/frame/parts.h"
#include "ui/widgets/itembox.h"

namespace hud {

// The two cards that offer to put on a rune and to activate a special item.
class ItemPrompts final : public HudPage {
public:
    explicit ItemPrompts(Q8Dialog& frame);

private:
    void lookForRune();
    bool putOnRune();
    void offerByLevel(int level);
    void SetGongnengOpenTishi(int itemId);
    bool activate();

    PromptCard rune{get<Q8Panel>(533), [this](PromptCard::End) { return putOnRune(); }};
    itembox runeCell{get<Q8Panel>(535), items::TYPE_NO_TIP, true};
    PromptCard activation{get<Q8Panel>(561), [this](PromptCard::End) { return activate(); }};
    itembox activationCell{get<Q8Panel>(563), items::TYPE_SHOW, true};
    int offeredItem = 0;
};

}
