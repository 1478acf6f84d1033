/*
 * Shows a card for one limited-time activity and joins it on request. Both a wish and the server's
 * message with code 1 end in ActiveShow, which either fills the card or hands over to another
 * dialog.
 */
#include "ui/events/centre/XianShiHuoDong.h"

#include "engine/component/Q8UIManager.h"

namespace events {

XianShiHuoDong::XianShiHuoDong() : Q8Dialog("xianshihuodong") {
    onBack([this] { hide(); });
    get<Q8Label>(29).wrap("topleft");
    get<Q8Button>(46).onTap([this] { join(); });
    get<Q8Button>(48).onTap([this] { hide(); });
    onCode(1, &XianShiHuoDong::offer);
}

void XianShiHuoDong::onWish(const Wish& wish) {
    const Fields<','> wanted{wish.argument};
    ActiveShow(wanted.number(0), wanted.number(1));
}

void XianShiHuoDong::offer(int id) {
    if (id > 0) ActiveShow(id, 0);
}

void XianShiHuoDong::ActiveShow(int id, int index) {
    constexpr int name = 41, time = 24, level = 26, introduction = 29;
    // Some activities have a dialog in place of the card, such as GuildMiJing for 9 with index 2.
    // The card then closes before any of its labels change.
    if (const std::string_view dialog = dialogOfActivity(id, index); !dialog.empty()) {
        openDialog(dialog);
        return Close();
    }
    activity = LimitedActivity::of(id);
    get<Q8Label>(name).setText(activity.name);
    get<Q8Label>(time).setText(activity.time);
    get<Q8Label>(level).setText(activity.levelDes);
    get<Q8Label>(introduction).setText(activity.introduce);
    rewards.show(items::rewardsOfIds(activity.award.list()));
    // Frames beyond the number of rewards would stand empty.
    for (std::size_t i = 0; i < places.size(); ++i) places[i]->setVisible(i < rewards.size());
    show();
}

void XianShiHuoDong::join() {
    // The card stays open after joining one of these; after any other it hides.
    constexpr int keepingTheCard[] = {LimitedActivity::closedTraining, 10};
    if (activity.id == LimitedActivity::centre) {
        if (Q8UIManager::getme().findDialog("activeDialog")) return;
        openDialog("activeDialog");
        return hide();
    }
    if (!activity.join()) return;
    if (std::ranges::count(keepingTheCard, activity.id) == 0) hide();
}

}
