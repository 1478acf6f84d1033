/*
 * Keeps a button for each open activity icon and lays out two rows that grow leftwards from the
 * right. When the icons change, `showIcons` drops the buttons of closed icons, creates the lacking
 * ones and sets their pictures; only then does it place the rows, because the placing needs the
 * pictures' widths. Glows and badges come last. Countdowns share one pair of labels, which is hung
 * on the icon concerned, and a separate button flies a copy of an icon to the middle of the stage.
 */
#include "ui/hud/frame/ActivityBar.h"

#include "game/creatures/roleModels.h"
#include "game/guide/Target.h"
#include "game/hints/IconTip.h"
#include "game/script/LuaScript.h"
#include "game/script/formats.h"

namespace hud {

namespace {
constexpr std::string_view bossIcon = "main_bossccha_btn"; // its picture is as tall as both rows
}

ActivityBar::ActivityBar(Q8Dialog& frame)
    : HudPage(frame), ticker(timeLeft, {.finishedText = "正在进行", .running = YELLOW_COLOR, .finished = GREEN_COLOR}, [this] {
          soon.hide();
          timeLeft.setY(20);
      }) {
    holder.setPosition(0, 0);
    holder.setSize(panel.width(), panel.height());
    for (Q8Component* hidden : std::initializer_list<Q8Component*>{&glowPattern, &timeLeft, &soon, &lifted}) hidden->hide();
    glowPattern.stop();
    // During a countdown the labels are children of an icon and mustn't catch its taps.
    timeLeft.touchable = soon.touchable = false;
    frame.nameTargets(guide::named::icon, [this](std::string_view picture) { return GetIconByName(picture); });

    switchButton.onTap([this] { hud.iconsOpen = !hud.iconsOpen; });
    follow(&ActivityBar::showSwitch, hud.shownChanged);
    follow(&ActivityBar::showIcons, icons.changed);
    listen(hints::IconTip::getme().badgesChanged, [this] { showBadges(); });
    listen(icons.countdownBegan, [this](int icon, int seconds) { countDown(icon, seconds); });
    listen(icons.wantedInFront, [this] { bringOverAll(panel); });
    listen(icons.lifted, [this](const IconVO& icon) { lift(icon); });
}

void ActivityBar::showSwitch() { setPicture(switchButton, hud.shown().icons ? "main_actbtnl" : "main_actbtnr"); }

// Compares the pictures that the buttons show now. If two buttons share a picture, the one with
// the lower id is returned; if none has it, null.
Q8Component* ActivityBar::GetIconByName(std::string_view picture) const {
    for (const auto& [id, button] : buttons)
        if (button->skin().name == picture) return button.get();
    return nullptr;
}

void ActivityBar::showIcons() {
    constexpr float firstRowY = -1, secondRowY = 80;
    // Moving a pointer out leaves an empty entry behind, which `erase_if` removes after the loop.
    // Erasing it here would invalidate the iterator of the running loop.
    for (auto& [id, button] : buttons) {
        if (icons.find(id)) continue;
        button->silence();
        button->removeFromParent();
        Leftovers::getme().keep(std::move(button)); // not destroyed yet, because its tap handler may be running
    }
    std::erase_if(buttons, [](const auto& entry) { return !entry.second; });
    for (const auto& [id, icon] : icons.open()) {
        std::unique_ptr<Icon>& button = buttons[id];
        if (!button) {
            button = std::make_unique<Icon>();
            holder.addChild(*button);
            // Captures the id, not the icon, and looks the icon up at the tap, so that the handler
            // uses the current data.
            button->onTap([this, id = id] {
                bringOverAll(panel);
                ActivityIcons::onClickIcons(*icons.find(id));
            });
        }
        setPicture(*button, icon.pic);
        // Icons of other sort types get a button too, but it stays hidden and `placeRow` gives it
        // no place.
        button->setVisible(!icon.isHidden() && (icon.sortType == 1 || icon.sortType == 2));
    }
    const bool hasFirstRow = std::ranges::any_of(icons.open(), [](const auto& entry) { return entry.second.sortType == 1; });
    // The inner call runs first and places row 1. Its result is 0 unless that row has the boss
    // icon, beside which row 2 must then begin. Without icons for row 1, row 2 moves up to its
    // height.
    placeRow(2, placeRow(1, 0, firstRowY), hasFirstRow ? secondRowY : firstRowY);
    showGlows();
    showBadges();
}

// Places the icons from right to left. Returns the offset at which the next row begins.
float ActivityBar::placeRow(int row, float offset, float y) {
    constexpr float rightmost = 476, widthWithoutPicture = 80, overlap = 5, bossMargin = 30;
    // Sorts by index. A multimap, because icons with the same index must all keep their place in
    // the row.
    std::multimap<int, const IconVO*> byIndex;
    for (const auto& [id, icon] : icons.open())
        if (icon.sortType == row) byIndex.emplace(icon.index, &icon);

    float nextRowOffset = 0;
    // With two icons 80 wide, the first is put at 476 and the second at 476 - 75 = 401. A boss
    // icon 150 wide at the right end is put at 446 and sets both offsets to 120, so the next icon
    // in either row is put at 356.
    for (const auto& [index, icon] : byIndex) {
        Icon& button = *buttons.at(icon->id);
        const bool hasPicture = button.width() > 0, isBoss = hasPicture && row == 1 && icon->pic == bossIcon;
        button.setPosition(rightmost - offset - (isBoss ? bossMargin : 0), y);
        if (isBoss) nextRowOffset = offset = button.width() - bossMargin;
        else offset += (hasPicture ? button.width() : widthWithoutPicture) - overlap;
    }
    return nextRowOffset;
}

// Restarts all glows, so that they pulse together.
void ActivityBar::showGlows() {
    for (const auto& [id, button] : buttons) {
        if (!icons.glows(id)) {
            button->glow.reset();
            continue;
        }
        // Copies the pattern only if the icon has no glow yet, so repeated calls don't pile up
        // copies.
        Q8Animation& glow = button->glow ? *button->glow : button->glow.emplace(glowPattern);
        button->addChild(glow);
        glow.setPosition((button->width() - glow.width()) / 2 + 8, (button->height() - glow.height()) / 2 + 26);
        glow.start();
    }
}

// Finds each badge by the name of the button's picture, so the pictures must be set before, as
// `showIcons` does.
void ActivityBar::showBadges() {
    for (const auto& [id, button] : buttons) {
        const std::string& picture = button->skin().name;
        hints::showBadge(*button, hints::IconTip::getme().badgeOfIcon(picture), Q8Component::HINT_CORNER,
                         picture == bossIcon ? Point{-24, 20} : Point{});
    }
}

// The icon must already have its button: `at` throws otherwise.
void ActivityBar::countDown(int icon, int seconds) {
    for (Q8Label* label : {&timeLeft, &soon}) {
        buttons.at(icon)->addChild(*label);
        label->show();
    }
    // Needed for each start, because the ticker's callback moves `timeLeft` to 20, the height of
    // `soon`.
    timeLeft.setPosition(-20, 70);
    soon.setPosition(-20, 20);
    soon.setText("即将开启");
    ticker.start(seconds);
}

void ActivityBar::lift(const IconVO& icon) {
    constexpr float widthWithoutPicture = 130;
    frame.addChild(lifted);
    setPicture(lifted, icon.pic);
    // Copies the command, since the tap comes long after this call and `icon` is only a reference.
    lifted.setOnTap([this, command = icon.lua] {
        lifted.hide();
        LuaScript::getme().script(command);
    });
    // A picture without a width counts as 130 wide: on a stage of 1000, x is (1000 - 130) / 2 =
    // 435.
    const Point middle{std::trunc((stageWidth() - (lifted.width() > 0 ? lifted.width() : widthWithoutPicture)) / 2), 155};
    // A hidden icon has no visible place to start from, so its copy appears in the middle at once.
    flight.startAt(icon.isHidden() ? middle : buttons.at(icon.id)->toGlobal({}));
    flight.flyTo(middle);
}

}
