#pragma once

#include "engine/component/Page.h"
#include "game/guild/OwnGuild.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/RewardRow.h"

namespace guild {

// An overview of the player's guild, with the buttons of its leader and deputies.
class InfoPage final : public Page {
public:
    explicit InfoPage(Q8Dialog& frame);

    void open();
    void askForDividend();

private:
    void wireButtons();
    void showLevel();
    void showFunds();
    void showDetails();
    void showPosition() { position.setText(positionName(OwnGuild::position())); }
    void showNotice() { noticeText.setHtmlText(known.myguildNotice); }
    void showPoints();
    void refreshGuildOps();

    void showDividend(const Json&);
    void drinkWine();
    void showBossState(const Fields<'&'>&);
    void confirmExpansion(int price);

    OwnGuild& guild = OwnGuild::getme();
    const myguildTemData& known = guild.summary();
    Q8Label& funds = get<Q8Label>(53);
    Q8Label& position = get<Q8Label>(46);
    Q8Label& noticeText = get<Q8Label>(248).wrap("topleft");
    Q8Button& editNotice = get<Q8Button>(338);
    Q8Button& upgrade = get<Q8Button>(340);
    FirstAnswer details{upgrade, editNotice}; // the price of the upgrade, and the notice to edit
    Q8Button& expand = get<Q8Button>(514);
    Q8Button& collect = get<Q8Button>(616);
    RewardRow dividend{get<Q8Panel>(615)};
};

}
