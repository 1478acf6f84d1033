/*
 * hud.questAreaOpen holds the state of the panel. The button merely flips it, and the slide starts
 * from its change signal, so other code can open or close the panel by setting the same value.
 * Quest news plays separately, as a short run of pictures.
 */
#include "ui/hud/frame/QuestArea.h"

#include "game/quests/Quests.h"
#include "game/quests/kinds.h"

namespace hud {

QuestArea::QuestArea(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Panel>(135).hide();
    if (Q8Panel* below = find<Q8Panel>(273)) placeBelow(*below);
    button.onTap([this] {
        // Taps during a slide are dropped, so the button can't turn the panel round halfway.
        if (!panelGlide.moving()) hud.questAreaOpen = !hud.questAreaOpen;
    });
    listen(hud.questAreaOpen.changed, [this](bool before) {
        if (before != hud.questAreaOpen) slide();
    });
    listen(quests::Quests::getme().StartQuestAnimation, [this](int status) { announce(status); });
}

void QuestArea::placeBelow(Q8Panel& panel) {
    constexpr float gap = 6;
    // The corner goes through stage coordinates because the two panels may have different parents.
    const Point corner = sliding.toGlobal({0, sliding.height()});
    panel.setY(panel.parent()->toLocal(corner).y + gap);
}

// The button lies in the panel, so it slides the other way to stay on the stage.
void QuestArea::slide() {
    constexpr Milliseconds slideTime = 200ms;
    const bool opens = hud.questAreaOpen;
    get<Q8Tab>(71).setVisible(opens);
    setPicture(button, opens ? "main_lTaskBtn" : "main_rTaskBtn");
    panelGlide.moveto(opens ? 0 : -sliding.width(), sliding.y(), slideTime);
    // With a panel 300 wide, closing puts the panel at -300 and the button at 300 inside it, which
    // is 0 for the panel's parent.
    buttonGlide.moveto(opens ? -1 : sliding.width(), button.y(), slideTime);
}

void QuestArea::announce(int status) {
    constexpr int pictures = 6;
    if (status == quests::QUESTNEW) lastWords = "char_startquest_";
    if (status == quests::QUESTCOMPLETED) lastWords = "char_overquest_";
    // A status other than these two replays the last words, or nothing if there were none yet.
    if (!lastWords.empty()) words.playOnce(lastWords, pictures, 120ms);
}

}
