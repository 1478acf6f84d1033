/*
 * Lists the achievements of one category in pages of five. `select` marks the category's button
 * and asks the server; `takeStates` joins the answered states with the configured texts into
 * `entries`, and `showRows` sorts them, cuts out a page and fills the reused rows. `takeState`
 * changes a single entry and shows the rows again. `selected` is the category the player wants,
 * `listed` the one that `entries` belongs to; they can differ until the answer is taken.
 */
#include "ui/events/achievements/AchievementList.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/config/BdfManager.h"
#include "game/script/orders.h"
#include "ui/widgets/itemshowpanel.h"

namespace events {

namespace {

constexpr std::size_t achievementsOnAPage = 5;
constexpr int secretCategory = 9; // this category lists only what has been achieved

Rows<AchievementPanel> achievementRows(Q8Dialog& frame) {
    constexpr float gap = 2;
    Q8Panel& pattern = frame.get<Q8Panel>(139);
    return {frame.get<Q8Panel>(116), pattern, {.pitch = {0, pattern.height() + gap}}};
}

}

AchievementPanel::AchievementPanel(const Q8Component& pattern) : Row(pattern) {
    constexpr struct { int panel, item; } amounts[] = {{142, 20010}, {146, 20000}};
    for (const auto& amount : amounts)
        get<Q8Panel>(amount.panel).onTap([item = amount.item](Triggered& tap) {
            itemshowpanel::getme().showitempanel(items::stItem{.dwBaseID = item, .dwCount = 1}, items::TYPE_SHOW, tap.at);
        });
}

void AchievementPanel::fill(int category, const Achievement& entry) {
    // "Win^10^500" puts "Win" into the label, 10 into `points` and 500 into `boundGold`.
    const Fields<'^'> fields{entry.text};
    get<Q8Label>(140).setText(fields[0]);
    points.setNumber(fields.number64(1));
    boundGold.setNumber(fields.number64(2));
    // The offset sets the digits on the lower edge of their panel: digits 20 high in a panel 30
    // high start at 10.
    for (Digits* amount : {&points, &boundGold})
        amount->setAlign(DigitStyle::right, {0, amount->host()->height() - amount->height()});

    Q8Panel& stamp = get<Q8Panel>(148);
    stamp.setBgImage(entry.state == ClaimState::claimed ? "yilingqu" : "weiwancheng", "1");
    stamp.setVisible(entry.state != ClaimState::claimable);
    claim.setVisible(entry.state == ClaimState::claimable);
    // Replaced at each fill, because the row is reused for other achievements. It captures copies,
    // since `entry` belongs to a list that ends with `showRows`.
    claim.setOnTap([category, id = entry.key] { order("getAchievementReward", category, id); });
    show();
}

AchievementList::AchievementList(Q8Dialog& frame) : Page(frame), rows(achievementRows(frame)) {
    constexpr int guidedClaimButton = 10001;
    for (int left = textNumber("achievementMsg", 1); left > 0; --left) addCategory();
    while (rows.size() < achievementsOnAPage) rows.add().hide();
    // Needs the first row, which the loop above has created. Later pages reuse the rows, so the id
    // stays with the top row's button.
    frame.ContentPanel().putComp(guidedClaimButton, rows.front().claim);

    onCode(1, &AchievementList::takeStates);
    onCode(2, &AchievementList::takeState);
    onCode(4, &AchievementList::takeSecretsKnown);
}

void AchievementList::addCategory() {
    constexpr int idsFrom = 1000;
    constexpr float fontSize = 22;
    constexpr Colour captionColour{0xFFF6DC};
    // A deque leaves its elements in place while it grows at the end, so the buttons already added
    // to the sheet keep their addresses.
    Q8Button& button = categories.emplace_back().button;
    const int number = int(categories.size());
    get<Q8TouchSheet>(15).addChild(button);
    button.ID = idsFrom + number;
    button.setBgImage("achievement_cellbtn", "1,21");
    button.setFontsize(fontSize);
    button.setText(text("achievementType", number), captionColour);
    button.setY(button.height() * float(number - 1));
    button.onTap([this, number] { select(number); });
    frame.ContentPanel().putComp(button.ID, button);
}

void AchievementList::select(int wanted) {
    selected = wanted;
    for (int number = 1; hasCategory(number); ++number) category(number).button.setSelected(number == wanted);
    told.ask(*this, "achievementPanel", wanted);
}

void AchievementList::showBadges(const std::map<int, hints::Badge>& byCategory) {
    for (int number = 1; hasCategory(number); ++number)
        hints::showBadge(category(number).button, byCategory.contains(number) ? byCategory.at(number) : hints::Badge::none);
}

void AchievementList::takeStates(const Json& states) {
    if (!told.answered() || !hasCategory(selected)) return;
    // Changes only together with `entries`: the claim orders and the remembered page must fit the
    // rows on screen, even while another category is already selected.
    listed = selected;
    entries.clear();
    // The configured texts decide what is listed; an achievement that the answer leaves out counts
    // as state 0.
    for (const auto& [id, description] : textJson("achievementList", listed).members())
        entries.push_back({leadingInt(id), description.text(), readings::usual(states.number(id, 0))});
    showRows();
}

void AchievementList::takeState(const Json& change) {
    const auto entry = std::ranges::find(entries, change.number("id"), &Achievement::key);
    // A change to an achievement of another category is dropped; its state comes when that
    // category is selected.
    if (entry == entries.end()) return;
    entry->state = readings::usual(change.number("state"));
    showRows();
}

void AchievementList::takeSecretsKnown(const std::string& flag) {
    if (hasCategory(secretCategory)) category(secretCategory).button.setVisible(flag == "1");
}

void AchievementList::turnTo(int page) {
    category(listed).page = page;
    showRows();
}

void AchievementList::showRows() {
    // Works on a copy, so that `entries` keeps the secret achievements that are not yet reached
    // and `takeState` can bring them into view.
    std::vector<Achievement> shown = entries;
    sortClaims(shown);
    if (listed == secretCategory) {
        std::erase_if(shown, [](const Achievement& entry) { return entry.state == ClaimState::notYet; });
        category(listed).button.setVisible(!shown.empty());
    }

    Paging paging{.page = category(listed).page};
    paging.fit(shown.size(), achievementsOnAPage);
    // Stored after `fit`, so that the category remembers the page that is really shown.
    category(listed).page = paging.page;
    pager.show(shown.empty() ? Paging{0, 0} : paging);

    // With 12 entries, page 3 starts at index 10, fills two rows and hides the other three.
    std::size_t next = paging.firstEntry(achievementsOnAPage);
    for (AchievementPanel& row : rows) {
        if (next < shown.size()) row.fill(listed, shown[next++]);
        else row.hide();
    }
}

}
