/*
 * Skill books that are worth reading wait in a queue of ids and are offered one at a time on the
 * book card; when a card ends, useSkillBook reads the book and moves on to the next. A newly
 * learnt skill gets a card of its own, after which its picture flies to its quick slot. A skill
 * that has risen gets a line that slides up from below the stage and disappears after 3 seconds.
 */
#include "ui/hud/frame/SkillNotices.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/Skills.h"
#include "game/guide/Target.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/Wearer.h"

namespace hud {

using namespace items;

namespace {

// A book counts if it feeds the experience of a known skill that can still gain some, if it is
// what a known skill needs for its next level, or if it teaches a job skill that the player lacks.
bool isWorthReading(const stItemBase& book) {
    const combat::Skills& skills = combat::Skills::getme();
    for (const auto& [id, skill] : skills.all()) {
        const stMagicBase *now = skill.magicbase(), *next = skill.nextMagicBase();
        if ((now && now->expItemId == book.id && skill.isCanExpUp()) || (next && next->upitem == book.id)) return true;
    }
    // With an empty skill list every job skill would look new, so no book counts as long as the
    // list is empty.
    return !skills.all().empty() && !skills.find(book.upgradeid) && combat::SkillUtils::isJobSkill(book.upgradeid);
}

// Null if the bag no longer holds the book, or reading it has become useless.
const stItem* bookWorthReading(Id64 id) {
    const stItem* item = ItemStore::getme().bag().find(id);
    return item && isWorthReading(item->row()) ? item : nullptr;
}

const std::string& skillName(int skill, int level = 1) { return mydb_gamecfg::getme().magic(skill, level).magicName; }

}

SkillNotices::SkillNotices(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Label>(501).setWordWrap(true);
    book.takeTapsOf(get<Q8Button>(502));
    get<Q8Button>(500).onTap([this](Triggered& tap) {
        tap.stopped = true;
        // The card must be down before the next call, because showSkillBook offers nothing while a
        // card is up.
        book.withdraw();
        showSkillBook();
    });
    ItemStore& store = ItemStore::getme();
    listen(store.bagNews, [this](const stItem& item, BagNews news) {
        if (hasEntered(news)) checkSkillBook(item);
    });
    // Books that were in the bag before this listener existed bring no news, so they are checked
    // once here.
    for (const stItem& item : store.bag()) checkSkillBook(item);

    get<Q8Label>(174).setHVAlign("left");
    frame.addChild(flying);
    flying.touchable = levelLine.touchable = false;
    flying.hide();
    levelLine.hide();
    combat::Skills& skills = combat::Skills::getme();
    listen(skills.learnt, [this](int skill, std::optional<int> row) {
        if (row) showAddskill(skill);
    });
    listen(skills.risen, [this](int skill, int level) { showMagicLevelUp(skill, level); });
}

void SkillNotices::checkSkillBook(const stItem& item) {
    const stItemBase& row = item.row();
    if (row.typeex != ITEM_EX_TYPE_SKILL_BOOK || row.job != player.nJob() || !Wearer::player().reaches(row) ||
        !isWorthReading(row))
        return;
    const bool isOffered = book.isUp() && offeredBook == item.i64ItemID;
    // The same item can be checked more than once; a book that is on the card or already waiting
    // isn't queued again.
    if (!isOffered && std::ranges::count(waitingBooks, item.i64ItemID) == 0) waitingBooks.push_back(item.i64ItemID);
    showSkillBook();
}

void SkillNotices::showSkillBook() {
    constexpr int teaches = 16, advances = 17;
    // Books may be sold or become useless while they wait, so each is looked up again and skipped
    // if need be. The loop ends at the first good one or with an empty queue.
    while (!book.isUp() && !waitingBooks.empty()) {
        offeredBook = waitingBooks.front();
        waitingBooks.pop_front();
        const stItem* item = bookWorthReading(offeredBook);
        if (!item) continue;
        const int skill = item->row().upgradeid;
        const int pattern = combat::Skills::getme().find(skill) ? advances : teaches;
        get<Q8Label>(501).setText(formatText(text("skillMsg", pattern), item->showname(), skillName(skill)));
        book.offer();
    }
}

// A use that fails returns false and leaves the queue alone. A book that is gone or no longer
// useful counts as settled, so the next one gets its chance.
bool SkillNotices::useSkillBook() {
    const stItem* item = bookWorthReading(offeredBook);
    if (item && !ItemUse::getme().useItem(*item)) return false;
    showSkillBook();
    return true;
}

void SkillNotices::showAddskill(int skill) {
    // The card's text is taken from the row for level 1, so a skill without that row gets no card.
    if (!mydb_gamecfg::getme().magic.find(skill, 1)) return;
    learnt = skill;
    get<Q8Label>(174).setText("<font size=\"24\" color=\"#00ccff\">【" + skillName(skill) + "】</font>");
    setPicture(newSkillPicture, "main_skillC_" + toText(skill));
    newSkillCard.centre();
    newSkillCard.setY(stageHeight() - newSkillCard.height() - 200);
    newSkill.offer(5s);
}

bool SkillNotices::flyToSlot() {
    const Q8Component* slot = frame.namedTarget(guide::named::skill, toText(learnt));
    // Without a slot on the ring, or while an earlier picture is still in the air, the card ends
    // with no flight.
    if (!slot || flight.moving()) return true;
    flying.setBgImage(newSkillPicture.skin().name, "1", true);
    bringToFront(flying);
    flight.startAt(newSkillPicture.toGlobal({}));
    // The flight places the picture's corner, so half its size is taken off: a picture of 60 by 60
    // bound for the centre (400, 300) flies to (370, 270).
    flight.flyTo(slot->centreOnStage() - Point{flying.width(), flying.height()} * 0.5f, Glide::usual,
                 [this] { flight.fadeAway(); });
    return true;
}

void SkillNotices::showMagicLevelUp(int skill, int level) {
    constexpr int hasRisen = 10;
    levelLine.setText(formatText(text("skillMsg", hasRisen), skillName(skill), skillName(skill, level), level));
    levelLine.show();
    levelLine.setY(stageHeight() + levelLine.height());
    // levelLineY was read from the layout when the page was built, before the line was first
    // moved, so each slide ends at the same height.
    levelGlide.moveto(levelLine.x(), levelLineY, 300ms);
    // Otherwise a line shown 2 seconds after another would be hidden by the older timer after only
    // 1 second.
    levelTimer.stop();
    levelTimer = after(3s, [this] { levelLine.hide(); });
}

}
