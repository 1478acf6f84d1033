/*
 * Lists the account's characters in slots, previews the selected one and enters the game with it
 * through LoginFlow. The slots are rebuilt as a whole: listRoles first takes LoginFlow's default
 * role, while buildSlots alone keeps `selected`. Both end in setSelect, which marks the slot and
 * shows the hero. An empty slot leads to createhero, and so does EnterGame when there are no
 * characters.
 */
#include "ui/login/selectrole.h"

#include "engine/config/BdfManager.h"
#include "ui/login/createhero.h"

namespace login {

namespace {

constexpr std::size_t leastSlots = 4;
constexpr float slotPitch = 134;
constexpr Colour chosenRolesGlow{0xFFD060};
// In the order of the job numbers, starting at the warrior.
constexpr Colour jobColours[]{Colour{0xFF0000}, Colour{0x00CCFF}, Colour{0x66CC00}};

HeroKind kindOf(const stSelectPlayerInfo& role) { return {role.Feature.sex, role.Feature.job}; }

}

void showRoleScreen() {
    if (LoginFlow::getme().roles().empty()) createhero::getme().slideIn(SlidingScreen::right);
    else selectrole::getme().slideIn(SlidingScreen::right);
}

void selectrole::rolepanel::setInfo(const stSelectPlayerInfo& role) {
    const HeroKind kind = kindOf(role);
    Q8Label &name = get<Q8Label>(7), &level = get<Q8Label>(8), &job = get<Q8Label>(9);
    for (Q8Label* label : {&name, &level, &job}) label->setNativeFilter(Q8Filter::nameNativeFilter);
    for (Q8Label* label : {&name, &level}) label->setHVAlign("left");
    name.setShrink(true);
    // Plain text, so that markup in a player's name is shown as letters.
    name.setPlainText(role.szName);
    level.setText("LV." + toText(role.nlevel));
    job.setText(text("system", kind.job + 1));
    // The check guards the index: a job outside the known ones would read beyond the three
    // colours.
    if (kind.hasKnownJob()) job.setTextColor(jobColours[kind.job - HeroKind::warrior]);
    Q8Panel& face = get<Q8Panel>(11);
    face.setBgImage(formatText("login_sel_%s_%d", kind.isMale() ? "man" : "woman", kind.job), "1");
    addChild(face); // in front of its frame and the plate
}

void selectrole::rolepanel::setSelected(bool on) {
    glow = on ? std::optional{chosenRolesGlow} : std::nullopt;
    frame.setBgImage(on ? "login_sel_face2" : "login_sel_face", "1");
    plate.setBgImage(on ? "login_sel_name" : "login_sel_name1", "1");
}

selectrole::selectrole() : SlidingScreen("selectrole") {
    get<Q8Button>(1).onTap([this] { EnterGame(); });
    get<Q8Button>(10).onTap([this] { back(); });
    listen(flow.rolesChanged, [this] { listRoles(); });
    listen(flow.alerted, [this](const LoginAlert&) { buildSlots(); }); // after a refusal, the player can choose again
    listRoles();
}

bool selectrole::back() {
    flow.toSelectServer();
    return true;
}

void selectrole::listRoles() {
    // In a new list the old index may stand for another character, so the selection starts afresh.
    selected = flow.defaultRole();
    buildSlots();
}

void selectrole::buildSlots() {
    clearSlots();
    const auto& roles = flow.roles();
    // If there are more slots than fit, they move closer together.
    const float room = stageHeight() - rolePattern.toGlobal({}).y - rolePattern.height();
    // `room` is what lies below the first slot. If it is 402, four slots keep the full pitch,
    // since 402 / 3 is 134, and five get 402 / 4 = 100.5.
    const float pitch = std::min(slotPitch, room / float(std::max(roles.size(), leastSlots) - 1));
    const auto top = [this, pitch](std::size_t slot) { return rolePattern.y() + pitch * float(slot); };
    for (std::size_t slot = 0; slot < roles.size(); ++slot) {
        rolepanel& panel = roleSlots.add();
        panel.setPosition(rolePattern.x(), top(slot));
        panel.setInfo(roles[slot]);
        panel.onTap([this, slot] { setSelect(slot); });
    }
    for (std::size_t slot = roles.size(); slot < leastSlots; ++slot) {
        Row& panel = emptySlots.add();
        panel.setPosition(emptyPattern.x(), top(slot));
        panel.onTap([this] { openCreation(); });
    }
    setSelect(selected);
}

void selectrole::clearSlots() {
    roleSlots.clear();
    emptySlots.clear();
}

void selectrole::setSelect(std::size_t slot) {
    // With no characters, or with a slot beyond the list, the marks and the preview stay as they
    // are.
    if (slot >= flow.roles().size()) return;
    selected = slot;
    for (std::size_t i = 0; i < roleSlots.size(); ++i) roleSlots[i].setSelected(i == slot);
    hero.show(kindOf(flow.roles()[slot]));
}

void selectrole::EnterGame() {
    if (flow.roles().empty()) return openCreation();
    clearSlots(); // first, because `chooseRole` builds them again if the character is banned
    // `selected` has outlived the clearing, which removes only the panels.
    flow.chooseRole(selected);
}

void selectrole::openCreation() {
    slideOut(left);
    createhero::getme().slideIn(right);
}

}
