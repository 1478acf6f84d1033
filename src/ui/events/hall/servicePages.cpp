/*
 * Turns the server's JSON into what the reward hall's small pages show, and taps on them into
 * orders. A page with data registers its `fill` under a message number in its constructor, and
 * that method rewrites the page's controls whenever such a message comes. Between messages
 * `HolidayPage` keeps a countdown running and `SharePage` keeps the website for a later tap. The
 * gift code and review pages take no messages and act only on a tap.
 */
#include "ui/events/hall/servicePages.h"

#include "engine/config/BdfManager.h"
#include "engine/config/TimerFormat.h"
#include "engine/runtime/Window.h"
#include "game/events/publisher.h"
#include "game/events/rewards.h"
#include "game/login/Session.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace events {

namespace {

// `notYet` and `claimed` share a skin, so only their captions tell them apart.
ClaimList::Rules holidayRules() {
    return {.sheet = 160,
            .row = 161,
            .button = 163,
            .look = {.notYet = {.skin = "rewardHall_btn1", .caption = "不可领取"},
                     .claimable = {.skin = "rewardHall_btn2", .caption = "可领取"},
                     .claimed = {.skin = "rewardHall_btn1", .caption = "已领取"}},
            .request = "JieRiLiBaoGet",
            .order = ClaimOrder::asSent,
            .cellPlaces = {.at = {300, 11}, .limit = 5, .framed = true}};
}

// The `argument` of each entry is the gift's key in `listed`, or its index from 0 if `listed` is an array.
std::vector<ClaimEntry> holidayGifts(const Json& listed) {
    std::vector<std::pair<std::string, Json>> keyed = listed.members();
    // The size before each append is the next index, so three gifts in an array get "0", "1" and
    // "2". This relies on `members` giving nothing for an array.
    if (!listed.isObject())
        for (const Json& gift : listed.list()) keyed.emplace_back(toText(keyed.size()), gift);

    std::vector<ClaimEntry> gifts;
    for (const auto& [key, gift] : keyed)
        gifts.push_back({.state = readings::usual(gift.number("bj")),
                         .rewards = items::readRewards(gift["item"]),
                         .data = gift,
                         .argument = key});
    return gifts;
}

void writeHolidayGift(ClaimRow& row, const ClaimEntry& gift) {
    // A gift without `leftcnt` hides this label, so the empty count written below isn't seen.
    Q8Label& claimsLeft = row.get<Q8Label>(164);
    row.get<Q8Label>(162).setText(gift.data.text("flag", ""));
    claimsLeft.setVisible(gift.data.has("leftcnt"));
    claimsLeft.setText("剩余次数:" + gift.data.text("leftcnt", ""));
}

}

HolidayPage::HolidayPage(Q8Dialog& hall) : Page(hall), gifts(hall, holidayRules()) {
    description.growRight();
    onCode(5, &HolidayPage::fill);
}

void HolidayPage::fill(const Json& data) {
    gifts.show(holidayGifts(data["item"]), writeHolidayGift);
    description.setText(data.text("txt", ""));
    const int seconds = data.number("leftsec", 0);
    // Must come before the return below, or a message without time left would let the previous
    // countdown go on writing.
    countdown.stop();
    if (seconds <= 0) return;
    writeTime(seconds);
    countdown.start(seconds, [this](int left) { writeTime(left); });
}

// From one day up, the parts are written out: 93784 seconds are 1 day and 7384 seconds, shown as
// "1天2小时3分钟4秒". Shorter times go to `secondtofulltime`, and 0 or less shows the end.
void HolidayPage::writeTime(int seconds) {
    const std::chrono::seconds left{seconds};
    const auto days = std::chrono::floor<std::chrono::days>(left);
    const std::chrono::hh_mm_ss rest{left - days};
    if (seconds <= 0) timeLeft.setText("已结束");
    else if (days.count() == 0) timeLeft.setText(secondtofulltime(seconds));
    else
        timeLeft.setText(formatText("%d天%d小时%d分钟%d秒", days.count(), rest.hours().count(), rest.minutes().count(),
                                    rest.seconds().count()));
}

RecoveryPage::RecoveryPage(Q8Dialog& hall) : Page(hall) {
    // The values go to the server as they stand, 0 from button 174 and 1 from 177, so their order
    // matters.
    enum Currency { gold, ingots };
    get<Q8Button>(174).onTap([this] { recovery.order("ZiYuanZhaoHui", int{gold}); });
    get<Q8Button>(177).onTap([this] { recovery.order("ZiYuanZhaoHui", int{ingots}); });
    onCode(12, &RecoveryPage::fill);
}

void RecoveryPage::fill(const Json& data) {
    // Every message with this code counts as the answer to an order from either button.
    recovery.answered();
    // Keyed by number, since `listActivities` needs ascending ids; as text, "10" would come before
    // "2".
    std::map<int, int> counts;
    for (const auto& [activity, count] : data["cnttab"].members()) counts[leadingInt(activity)] = count.number();
    listActivities(counts);
    price.setText(data.text("need", ""));
    rewards.show(readRewards(data.list("itemtab"), {.id = "1", .count = "2"}));
}

// Activities with odd ids are in the left column, the others in the right.
void RecoveryPage::listActivities(const std::map<int, int>& counts) {
    constexpr float gap = 4;
    constexpr int countLabel = 184;
    activities.clear();
    int line = 0, lastColumn = -1;
    for (const auto& [activity, count] : counts) {
        const int column = activity % 2 == 0 ? 1 : 0;
        if (column <= lastColumn) ++line;
        lastColumn = column;

        Row& entry = activities.add();
        entry.setBgImage("fb" + toText(activity), "1");
        entry.get<Q8Label>(countLabel).formatText(count);
        entry.setPosition(float(column) * (entry.width() + gap), float(line) * (entry.height() + gap));
    }
}

SharePage::SharePage(Q8Dialog& hall) : Page(hall) {
    get<Q8Button>(205).onTap([this] { copyLink(); });
    onCode(13, &SharePage::fill);
}

void SharePage::fill(const Json& data) {
    rewards.show(items::readRewards(data["itemtab"]));
    dayCount.setText(data.text("daycnt", ""));
    weekCount.setText(data.text("weekcnt", ""));
    website = data.text("url", "");
}

void SharePage::copyLink() const {
    // Until a message has brought a `url`, a tap neither touches the clipboard nor shows the
    // notice.
    if (website.empty()) return;
    Window::getme().setClipboard(shareLink(website));
    notice("已复制到剪切板");
}

GiftCodePage::GiftCodePage(Q8Dialog& hall) : Page(hall) {
    constexpr std::size_t longestCode = 32;
    code.setMaxChar(longestCode);
    code.setFontsize(22);
    get<Q8Button>(136).onTap([this] { redeem(); });
}

void GiftCodePage::redeem() const {
    constexpr int enterCodeText = 211;
    // Spaces are removed before the check, so a code of spaces alone counts as empty. No result
    // from `playerArgument` and an empty one both end in the notice, without an order.
    const std::optional<std::string> typed = playerArgument(replaceAllSpace(code.text()));
    if (typed && !typed->empty()) order("xinshouka_other_shiyong", *typed);
    else notice(text("system", enterCodeText));
}

ReviewPage::ReviewPage(Q8Dialog& hall) : Page(hall) {
    get<Q8Button>(153).onTap([] {
        const std::string& address = Session::getme().POSITIVEURL;
        if (!address.empty()) Window::getme().browse(address);
        // Sent on every tap, even if there is no address to browse.
        order("HaoPingClick()");
    });
}

}
