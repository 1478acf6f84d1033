/*
 * Shows the latest chat lines in the HUD, in a strip that is either low or tall, and starts voice
 * messages from its record buttons. New lines arrive through the redraw, which fills only the rows
 * still missing. Anything that affects the strip's size or place goes through changeChatsize,
 * which lays out the buttons, the list and the icons above and then glides to restingPlace.
 */
#include "ui/social/chat/ChatStrip.h"

#include "engine/component/Keyboard.h"
#include "engine/component/Notch.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/script/notice.h"
#include "game/social/chat/lineMarkup.h"
#include "ui/social/chat/chatDialog.h"

namespace social {

namespace {

constexpr float lowStrip = 108, tallStrip = 257;
constexpr float stripLinePitch = 24, stripLeading = 1.2f; // change both together
constexpr int worldChatLevel = 80;

// A channel's record button, with the condition for using it and the notice for a player who
// doesn't meet it.
struct RecordButton {
    int id;
    Channel channel;
    bool (*isOpenTo)(const MainPlayer&);
    const char* refusal;
};
constexpr RecordButton recordButtons[] = {
    {408, Channel::CHAT_TYPE_CLAN, [](const MainPlayer& player) { return player.guildId() != 0; },
     "您当前没有行会,无法使用行会聊天频道"},
    {409, Channel::CHAT_TYPE_GROUP, [](const MainPlayer& player) { return player.groupId() != 0; },
     "您当前没有队伍,无法使用组队聊天频道"},
    {410, Channel::CHAT_TYPE_WORLD, [](const MainPlayer& player) { return player.level() >= worldChatLevel; },
     "您未达到80级,无法使用世界聊天频道"}};
constexpr int worldRecordButton = 410;

}

chatControlPanel::chatControlPanel(const Q8Component& pattern) : Row(pattern) {
    label.setHVAlign("topleft");
    label.setWordWrap(true);
    label.setFontsize(19);
    label.setLeading(stripLeading);
}

void chatControlPanel::setword(std::string markup) {
    // Each height is one stripLinePitch above the last: 28, 52, 76. A single line may measure up
    // to 32 and still get 28, so a text of 30 isn't given two lines, while one of 40 gets 52.
    constexpr float oneLine = 28, twoLines = 52, threeLines = 76, tallestSingleLine = 32;
    label.setText(std::move(markup));
    const float needed = label.gettextBounds().height;
    const float given = needed <= tallestSingleLine ? oneLine : needed <= twoLines ? twoLines : threeLines;
    label.setHeight(given);
    setHeight(given);
    if (needed > threeLines) clipRect = Rect{0, 0, width(), label.y() + 3 * stripLinePitch};
}

ChatStrip::ChatStrip(Q8Dialog& frame) : Page(frame), lastPressed(worldRecordButton) {
    hud::Hud& hud = hud::Hud::getme();
    redraw.on(Chat::getme().historiesChanged);
    // A hidden list skips its update, so it has to catch up when the HUD is shown again.
    redraw.on(hud.shownChanged);

    rows.list.onTap([] { chatDialog::getme().show(); });
    listen(Keyboard::getme().keyDown, [](Key key) {
        if (key != Key::enter || alertdialogmanager::getme().shown()) return;
        if (Session::getme().progress() == PROG_GAME) chatDialog::getme().pressEnter();
    });
    wireRecordButtons();

    get<Q8Button>(407).onTap([this] { changeChatsize(!isTall); });
    listen(hud.bar.changed, [this, &hud](hud::Hud::Bar) {
        if (hud.bar != hud::Hud::Bar::folded) changeChatsize(false);
    });
    listen(frame.resized, [this] { changeChatsize(isTall); });
    if (Notch* notch = Notch::live()) listen(notch->turned, [this] { changeChatsize(isTall); });
    area.setLocation(Q8Component::free);
    // Putting the strip in its place first leaves changeChatsize nothing to glide to, so it
    // doesn't slide in at the start.
    area.setPosition(restingPlace());
    changeChatsize(false);
}

void ChatStrip::showLines() {
    // Catching up scrolls to the end, which would pull the list from under the player's finger;
    // try again later.
    if (rows.list.isHeld()) return redraw.request();
    rows.catchUp([](chatControlPanel& row, const SharedLine& line) { row.setword(lineMarkup(*line, LineStyle::strip)); });
}

void ChatStrip::wireRecordButtons() {
    for (const RecordButton& button : recordButtons) {
        talk.attach(get<Q8Button>(button.id), [this, &button]() -> std::optional<ChatDestination> {
            // This is noted even if the channel then refuses, so the low strip keeps the button
            // the player last tried.
            lastPressed = button.id;
            if (button.isOpenTo(MainPlayer::getme())) return ChatDestination{button.channel};
            notice(button.refusal);
            return std::nullopt;
        });
    }
}

void ChatStrip::changeChatsize(bool tall) {
    constexpr float listWidth = 480, firstButtonY = 37, buttonPitch = 74;
    isTall = tall;
    float y = firstButtonY;
    // Hidden buttons take no room: the tall strip puts its three at 37, 111 and 185, the low one
    // puts its only button at 37.
    for (const RecordButton& each : recordButtons) {
        Q8Button& button = get<Q8Button>(each.id);
        button.setVisible(tall || each.id == lastPressed);
        button.setPosition(1, y);
        if (button.visible()) y += buttonPitch;
    }
    get<Q8Button>(407).setBgImage(tall ? "main_chat_arrowdown" : "main_chat_arrowup", "1");
    area.setHeight(tall ? tallStrip : lowStrip);
    rows.list.setSize(listWidth, area.height());
    rows.list.ScrollToEnd();
    tipIcons.setY(lowTipsY - (area.height() - lowStrip));
    const Point place = restingPlace();
    // A glide under way is redirected even if the strip is just passing the right place, or it
    // would go on to its old goal.
    if (area.position() != place || glide.moving()) glide.moveto(place.x, place.y);
}

Point ChatStrip::restingPlace() const {
    constexpr float clearOfNotch = 60;
    // isTall must be set before this is called. Only the tall strip moves aside for a notch on the
    // left.
    if (!isTall) return {0, stageHeight() - lowStrip - 2};
    const bool meetsNotch = Notch::live() && Notch::getme().currentSide() == Notch::left;
    return {meetsNotch ? clearOfNotch : 0, stageHeight() - tallStrip + 3};
}

}
