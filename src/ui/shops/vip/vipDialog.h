#pragma once

#include "engine/component/Q8Tab.h"
#include "ui/shops/vip/PrivilegeTable.h"
#include "ui/widgets/HintBadges.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/RewardRow.h"

namespace shops {

// The player's VIP level, a page for each level with its gift, and the table of privileges.
class vipDialog final : public Q8Dialog, public One<vipDialog> {
public:
    vipDialog();
    static void tellClaimed();

private:
    void landOnHint() override;
    void onPage(const Json&);
    void onClaimed();

    void showPictures();
    void showProgress(i64 paid, i64 needed);
    void showGiftStatus(int status);
    void setshowBtn();
    void turnPage(int by);
    void selectShowcase(int selected);

    Q8Tab& tab = get<Q8Tab>(1);
    RewardRow gifts{get<Q8Panel>(12), {.at = {0, 10}, .pitch = {110, 110}}};
    PrivilegeTable privileges{*this};
    HintBadges badges{*this, "vip", {{2, "vipfl"}}};
    std::map<int, Point> m_pos; // each showcase panel's position in the layout

    LastAnswer turned;
    int shownLevel = 1; // the level whose page is shown or requested
    int ownLevel = 0;
};

}
