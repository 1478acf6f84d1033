/*
 * Composes a new character from a job, a sex and a name, and passes the three to LoginFlow. Taps
 * on the job and sex controls write to `chosen`, and the preview is drawn again from it after each
 * change. A change of sex also draws a new name, as long as `nameIsTyped` is false: typing sets it
 * and offerName clears it. testNameValid writes what is left of a name back to the box.
 */
#include "ui/login/createhero.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Markup.h"
#include "engine/runtime/Random.h"
#include "game/script/nameCheck.h"
#include "game/script/notice.h"
#include "ui/login/roleNames.h"
#include "ui/login/selectrole.h"

namespace login {

namespace {

constexpr std::size_t longestName = 7;

struct JobButton {
    int id;
    i8 job;
};
constexpr JobButton jobButtons[]{{22, HeroKind::warrior}, {24, HeroKind::mage}, {25, HeroKind::taoist}};

}

createhero::createhero() : SlidingScreen("createhero") {
    name.setMaxChar(longestName);
    name.setFontsize(26);
    name.setTextAlign("center");
    name.setFilter(true);
    name.setTakesForeign();
    listen(name.change, [this] {
        nameIsTyped = true;
        testNameValid();
    });

    for (const JobButton& button : jobButtons) get<Q8Button>(button.id).onTap([this, job = button.job] { chooseJob(job); });
    man.onTap([this] { chooseSex(HeroKind::male); });
    woman.onTap([this] { chooseSex(HeroKind::female); });
    get<Q8Button>(16).onTap([this] { offerName(); });
    get<Q8Button>(17).onTap([this] { create(); });
    get<Q8Button>(19).onTap([this] { back(); });
}

void createhero::onShow() {
    Random& random = Random::getme();
    chooseJob(i8(random.between(HeroKind::warrior, HeroKind::mage))); // never the taoist
    chooseSex(i8(random.between(HeroKind::male, HeroKind::female)));
}

bool createhero::back() {
    LoginFlow& flow = LoginFlow::getme();
    slideOut(right);
    // Without characters there is no list to return to, so the way back leads to the server
    // selection.
    if (flow.roles().empty()) flow.toSelectServer();
    else selectrole::getme().slideIn(left);
    return true;
}

void createhero::chooseJob(i8 job) {
    chosen.job = job;
    for (const JobButton& button : jobButtons) get<Q8Button>(button.id).setSelected(button.job == job);
    hero.show(chosen);
}

void createhero::chooseSex(i8 sex) {
    chosen.sex = sex;
    man.setBgImage(chosen.isMale() ? "login_sex1_2" : "login_sex1_1", "1");
    woman.setBgImage(chosen.isMale() ? "login_sex2_1" : "login_sex2_2", "1");
    hero.show(chosen);
    // Comes after `chosen.sex` is set, because offerName picks the list of given names by it.
    if (!nameIsTyped) offerName();
}

void createhero::offerName() {
    nameIsTyped = false;
    name.setText(randomName(text("name", 0), text("name", chosen.isMale() ? 1 : 2)));
    testNameValid();
}

bool createhero::testNameValid() {
    const std::string kept = ::testNameValid(*this, name.text());
    if (kept == name.text()) return true;
    name.setText(kept);
    return false;
}

void createhero::create() {
    constexpr int refusal = 238, forbiddenParts = 239;
    // Ends the typing, which may remove letters from the name. The player must see the result before it is sent.
    name.loseFocus();
    // A name that has just lost letters isn't sent: the player first sees the rest in the box and
    // can tap again.
    if (alertdialogmanager::getme().shown() || !testNameValid()) return;
    if (holdsAnyOf(name.text(), text("system", forbiddenParts))) return notice(text("system", refusal), name);
    // An empty name sends nothing and shows no notice.
    if (!name.text().empty()) LoginFlow::getme().createRole(name.text(), chosen.sex, chosen.job);
}

}
