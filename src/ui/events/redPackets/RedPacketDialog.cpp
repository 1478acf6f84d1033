/*
 * A dialog for giving ingots away in packets and grabbing those of others, with a list of both and
 * a ranking. Code 0 checks the player's level, asks the server and shows the dialog; code 1 fills
 * it from one answer. That answer also sets `grabsFirst` and `isVip`, which decide whether a tap
 * on the grab button sends an order or invites the player to become VIP. Opening or closing the
 * ranking moves the dialog, so that the two stay centred together.
 */
#include "ui/events/redPackets/RedPacketDialog.h"

#include "engine/component/Q8Tab.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

namespace events {

namespace {
// Compared with the sender's name as the server sends it, so the text must match exactly.
constexpr std::string_view systemSender = "系统玩家";
constexpr int senderTitle = 104, prizePicture = 86;
constexpr int generalTopic = 11;
}

RedPacketDialog::RedPacketDialog() : Q8Dialog("hongbao1") {
    onBack([this] { Close(); });
    Q8Panel& rules = get<Q8Panel>(107);
    addChild(senderMenu.panel); // in front of the rest
    addChild(rules);
    amount.setRestrict("0-9");
    amount.setText(""); // else the layout's prompt would be sent as the amount
    portrait.addChildAt(face, 0);
    get<Q8Label>(senderTitle).touchable = false;
    portrait.touchable = false; // it has no menu until a player has sent a packet

    get<Q8Button>(11).onTap([this] { grab(); });
    get<Q8Button>(89).onTap([this] { give(); });
    get<Q8Button>(83).onTap([] { hud::openOrAlert("vipDialog"); });

    portrait.onTap([this] {
        menuName = sender;
        senderMenu.show();
    });
    senderMenu.hideOnOwnTap();
    wireNameMenu(*this, menuName, {{94, social::viewEquipment}, {95, social::add2FriendList}});

    get<Q8LabelButton>(24).onTap([this] { showRanking(!ranking.visible()); });
    get<Q8Button>(101).onTap([this] { showRanking(false); });
    get<Q8LabelButton>(65).onTap([this] { explain(generalTopic); });
    tip.hideOnOwnTap();
    get<Q8Button>(25).onTap([&rules] { rules.setVisible(!rules.visible()); });
    rules.onTap([&rules] { rules.hide(); });
    for (const int close : {100, 102}) get<Q8Button>(close).onTap([this] { Close(); });

    listen(MainPlayer::getme().vipRaised, [this] {
        vipInvitation.hide();
        // The rise changes what the server answers. A hidden dialog need not ask, as opening it
        // does so anyway.
        if (isOnScreen()) ask(*this, "RedPacketOpen");
    });
    onCode(0, &RedPacketDialog::askAndShow);
    onCode(1, &RedPacketDialog::fill);
}

void RedPacketDialog::askAndShow() {
    constexpr int openingLevel = 50;
    // Below level 50 the player gets the notice, and the dialog neither asks nor shows.
    if (MainPlayer::getme().level() < openingLevel) return notice(formatText("红包%d级开启", openingLevel));
    ask(*this, "RedPacketOpen");
    show();
}

void RedPacketDialog::fill(const Json& data) {
    constexpr int recordsTab = 26;
    // Must come before `answered()`. Answers also come for other reasons, and those must not wipe
    // an amount that the player is typing.
    if (gift.isUnderWay()) amount.setText("");
    gift.answered();
    grabsFirst = data.number("isfirst", 0) == 1;
    // Set before `showCatch`, which reads it to decide on the invitation.
    isVip = data.number("viplv", 0) > 0;
    showCatch(data.number64("num", 0), data.number("leftsec2", 0));
    get<Q8TabButton>(recordsTab).callclick();
    // An answer without a name leaves the last sender in place.
    if (data.has("name")) showSender(data.text("name"));

    constexpr int moneyLeft = 10; // a layout may hide this label at first
    for (const auto& [label, key] : {std::pair{79, "total"}, {80, "myrank"}, {moneyLeft, "leftmoney"}})
        get<Q8Label>(label).setText(data.text(key, ""));
    get<Q8Label>(moneyLeft).show();
    listEvents(gifts, 22, "发了", data.list("tab1"));
    listEvents(grabs, 28, "抢了", data.list("tab2"));
    listRanking(data.list("ranktab"));
}

void RedPacketDialog::showCatch(i64 ingots, int seconds) {
    // A catch counts only while time is left: 20 ingots with 0 seconds show the waiting panel.
    const bool hasCaught = ingots > 0 && seconds > 0;
    caught.setVisible(hasCaught);
    waiting.setVisible(!hasCaught);
    if (!hasCaught) return;
    get<Q8Label>(15).setText(toText(ingots));
    timeLeft.start(seconds);
    if (isVip) vipInvitation.hide();
    else inviteToVip(formatText("抢到%d元宝，成为VIP即可领取<br>每日可抢10次哦", ingots));
    showRanking(true);
}

void RedPacketDialog::showSender(const std::string& told) {
    constexpr int female = 2;
    // `told` holds the name, the face and the sex, split by commas: "A,3,2" is player A with face
    // 3, female.
    const Fields<','> parts{told};
    sender = parts[0];
    face.setTexture(hudPictures.findOptional(facePicture(parts.number(1), parts.number(2) == female)));

    // A packet from the system or without a name has no player behind it to look at or befriend,
    // so it gets no menu and no title.
    const bool isPlayer = !sender.empty() && sender != systemSender;
    portrait.touchable = isPlayer;
    Q8Label& title = get<Q8Label>(senderTitle);
    title.setText(shownName(sender) + "的红包");
    title.setVisible(isPlayer);
}

void RedPacketDialog::grab() {
    // `grabsFirst` lets a player who is not VIP grab as well; without either, no order is sent.
    if (grabsFirst || isVip) order("SnatchRedPacket");
    else inviteToVip("成为VIP可进行抢红包哦");
}

void RedPacketDialog::give() {
    // The field accepts digits only, so what is left to check here is that something was typed.
    if (amount.text().empty()) notice("请先输入要发放的元宝数量");
    else gift.order("GiveRedPacket", amount.text());
}

void RedPacketDialog::inviteToVip(std::string words) {
    get<Q8Label>(82).setText(std::move(words));
    vipInvitation.show();
}

void RedPacketDialog::listEvents(Rows<>& rows, int label, std::string_view verb, const std::vector<Json>& events) {
    rows.clear();
    for (const Json& event : events)
        rows.add().get<Q8Label>(label).setText(
            formatText("%s%s%d元宝", shownName(event.text("name", "")), verb, event.number64("num", 0)));
}

void RedPacketDialog::listRanking(const std::vector<Json>& players) {
    constexpr int nameLabel = 36, badge = 91, explainButton = 35;
    places.clear();
    for (const Json& player : players) {
        Row& row = places.add();
        // Taken after the row was added, so the first player has place 1. The number picks both
        // the badge and the topic that the row's button explains.
        const int place = int(places.size());
        row.get<Q8Label>(nameLabel).setText(shownName(player.text("name", "")));
        row.get<Q8Panel>(badge).setBgImage("paiming" + toText(place), "1");
        row.get<Q8LabelButton>(explainButton).onTap([this, place] {
            get<Q8Panel>(prizePicture).show();
            explain(place);
        });
    }
}

void RedPacketDialog::showRanking(bool shown) {
    ranking.setVisible(shown);
    // Stays set from here on, so later moves are centred too.
    isCentred = true;
    // Looks like no move, but it reaches the override below, which works out `x` anew from the
    // ranking's visibility.
    setPosition(position());
}

// If `isCentred`, ignores `x` and centres the dialog together with `ranking`.
void RedPacketDialog::setPosition(float x, float y) {
    if (!isCentred) return Q8Dialog::setPosition(x, y);
    // On a stage 1000 wide, a dialog of 400 with a ranking of 200 goes to x = 200, and to 300 when
    // the ranking is hidden.
    const float wholeWidth = width() + (ranking.visible() ? ranking.width() : 0);
    Q8Dialog::setPosition((stageWidth() - wholeWidth) / 2, y);
}

// A topic is a place in the ranking, from 1, or `generalTopic`. They share one tip, which is
// rewritten before it is shown.
void RedPacketDialog::explain(int topic) {
    const Json words = textJson("hongbaoinfo", topic);
    get<Q8Panel>(prizePicture).setBgImage(words.text("bgiamge", ""), "1");
    get<Q8Label>(87).setText(words.text("desc", ""));
    get<Q8Label>(88).setText(words.text("comment", ""));
    tip.show();
}

}
