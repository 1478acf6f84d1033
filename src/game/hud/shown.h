#pragma once

struct stMapUiConfig;

namespace hud {

struct Situation {
    int map = 0;
    const stMapUiConfig* row = nullptr; // the map's row by which the HUD was last set up; may be null
    int level = 0;
    int cleanScreenLevel = 0; // the level from which the player has the button that hides parts of the HUD; 0: never
    bool isGm = false;
    bool barIsOut = false;
    bool iconsOpen = true;
    bool questAreaHeld = false, questButtonHeld = false, iconsHeld = false;
};

struct Shown {
    bool usualBlocks; // player, hero, health, experience, the attack button, tip icons and the function preview
    bool chatStrip;
    bool questArea, questButton;
    bool icons, iconsButton;
    bool shopButton, offlineButton, huntButton, cleanScreenButton, consoleButton;
    bool operator==(const Shown&) const = default;
};

Shown whatShows(const Situation&);

}
