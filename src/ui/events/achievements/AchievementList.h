#pragma once

#include "engine/component/Page.h"
#include "engine/component/Rows.h"
#include "game/hints/IconTip.h"
#include "game/script/ClaimState.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"

namespace events {

struct Achievement {
    int key;          // its id
    std::string text; // "description^points^bound gold"
    ClaimState state;
};

class AchievementPanel final : public Row {
public:
    explicit AchievementPanel(const Q8Component& pattern);
    void fill(int category, const Achievement&);

    Q8Button& claim = get<Q8Button>(144);

private:
    static constexpr DigitStyle amountStyle{.pattern = "ui_achievementTex:awardNum%s_1", .pitch = 14, .align = DigitStyle::right};
    Digits points{get<Q8Panel>(142), amountStyle}, boundGold{get<Q8Panel>(146), amountStyle};
};

// The buttons of the categories, and the selected category's achievements in pages of five.
class AchievementList final : public Page {
public:
    explicit AchievementList(Q8Dialog&);

    bool hasCategory(int number) const { return number >= 1 && number <= std::ssize(categories); }
    void select(int category); // the rows stay as they are until the server answers
    void showBadges(const std::map<int, hints::Badge>& byCategory);

private:
    struct Category {
        Q8Button button;
        int page = 1;
    };
    Category& category(int number) { return categories[std::size_t(number - 1)]; }
    void addCategory();

    void takeStates(const Json&);
    void takeState(const Json&);
    void takeSecretsKnown(const std::string& flag);
    void turnTo(int page);
    void showRows();

    std::deque<Category> categories;
    LastAnswer told;
    int selected = 1, listed = 1;     // `listed` is the category of `entries`
    std::vector<Achievement> entries; // of all pages
    Rows<AchievementPanel> rows;
    Pager pager{frame, {.previous = 289, .next = 290, .label = 291}, [this](int page) { turnTo(page); }};
};

}
