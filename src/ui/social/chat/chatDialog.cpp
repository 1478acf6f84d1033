/*
 * Runs the chat window: a list for each tab, the input line, the voice button and the menu for a
 * tapped name. The chat object holds the selected tab and the destination; this window passes the
 * player's choices to it and redraws when it reports a change. Lists are filled lazily, so
 * selecting a tab or sliding in has to trigger a redraw. Typed lines leave through sendInput,
 * whether by button or Enter, and spoken ones through the talk button.
 */
#include "ui/social/chat/chatDialog.h"

#include "engine/component/Keyboard.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/utf8.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/creatures/sounds.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/script/notice.h"
#include "game/social/chat/lineMarkup.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

namespace social {

namespace {

struct ChatTab {
    Channel channel;
    int list;
};
// The position in this table is the tab's index and also the index in `lists`, so allLinesTab and
// privateTab must change with the order.
constexpr ChatTab chatTabs[] = {{Chat::allLines, 10},          {Channel::CHAT_TYPE_REFMSG, 16}, {Channel::CHAT_TYPE_WORLD, 17},
                                {Channel::CHAT_TYPE_CLAN, 18}, {Channel::CHAT_TYPE_GROUP, 19},  {Channel::CHAT_TYPE_PRIVATE, 46}};
constexpr int allLinesTab = 0, privateTab = 5, banButton = 62;
constexpr std::string_view privatePage = "private";

enum ChatRefusal { inputTooLong = 84, inputIsEmpty = 85, needsGuild = 246, needsTeam = 247 }; // entries of the texts "system"

}

chatDialog::chatDialog() : SlidingDialog("chat", Exit::kept) {
    wireTabs();
    wireInput();
    wireMenu();
    hideAtMapChange();
    get<Q8Button>(61).onTap([this] { hide(); });
    listen(hud::Hud::getme().screenCleaned, [this] { hide(); });
    listen(chat.destinationChanged, [this] { showDestination(); });
    redraw.on(chat.historiesChanged);
    chat.selectTab(Channel::CHAT_TYPE_REFMSG); // until the player selects a tab, his lines go to players nearby
}

std::vector<SampleState> chatDialog::samples() {
    return {{},
            {.name = "private", .wish = {std::string{privatePage}, "[2区]踏雪寻梅的旅人"}},
            {.name = "menu",
             .prepare =
                 [] {
                     // Owning the city makes the ban button appear, so the sample shows the menu
                     // at its full height.
                     hud::GameData::getme().cityOwnerName = MainPlayer::getme().name();
                     getme().Opencheck("叶听雨");
                 }},
            {.name = "voice", .prepare = [] {
                 getme().useVoice(true);
                 getme().talk.showIndicator();
             }}};
}

void chatDialog::wireTabs() {
    get<Q8Panel>(28).hide();
    for (const auto& [channel, id] : chatTabs) {
        lists.emplace_back(get<Q8ListBox>(id), get<Q8Panel>(20), chat.history(channel));
        get<Q8ListBox>(id).onTap([this] { nameMenu.hide(); });
    }
    listen(tabs.tabselected, [this](int index) {
        // An index outside the table, such as -1, selects the channel for players nearby.
        const bool isKnown = index >= 0 && index < std::ssize(chatTabs);
        chat.selectTab(isKnown ? chatTabs[index].channel : Channel::CHAT_TYPE_REFMSG);
        nameMenu.hide();
        get<Q8Panel>(55).setVisible(index == allLinesTab);
        // The list of this tab wasn't updated while it was hidden, so it has to catch up now.
        redraw.request();
    });
}

void chatDialog::wireInput() {
    input.setFilter(true);
    listen(input.entered, [this] { pressEnter(); });
    listen(input.dismissed, [this] {
        // On a desktop, Escape in an empty input closes the chat.
        if (SystemUtil::isDesktop() && input.text().empty()) Keyboard::getme().keyUp(Key::back);
    });
    get<Q8Button>(3).onTap([this] { sendInput(); });
    get<Q8Button>(63).onTap([this] { sharePlace(); });
    get<Q8Button>(50).onTap([this] { useVoice(true); });
    get<Q8Button>(52).onTap([this] { useVoice(false); });
    // This button need not exist in the layout, hence find and a test.
    if (Q8Button* unused = find<Q8Button>(51)) unused->hide();
    useVoice(false);

    Q8Button& talkButton = get<Q8Button>(2);
    talkButton.setEnabled(false); // it reacts to holding, not to taps
    // This runs at each press, so the message goes to the destination that holds at that moment.
    talk.attach(talkButton, [this] {
        nameMenu.hide();
        return chat.useDestination();
    });
}

void chatDialog::wireMenu() {
    // Opencheck sets menuName before it shows the menu, so the actions concern the name tapped
    // last.
    wireNameMenu(*this, menuName,
                 {{36, startPrivateChat},
                  {37, viewEquipment},
                  {38, inviteToTeam},
                  {39, inviteToGuild},
                  {40, add2FriendList},
                  {59, add2BlackList},
                  {banButton, banFromChat}});
    nameMenu.onTap([this] { nameMenu.hide(); });
    nameMenu.hide();
}

void chatDialog::hideAtMapChange() {
    listen(Session::getme().progressChanged, [this](Progress now) {
        // After a reconnect to the same map the chat stays open. It also stays if its name is in
        // the list of windows that outlast a map change.
        const bool leavesMap = now == PROG_LOADMAP && (!Session::getme().isReconnect || MapLoader::getme().boIsChangeMap());
        if (leavesMap && std::ranges::count(textList("changmapDialogs", 1), DialogName()) == 0) hide();
    });
}

// Showing

bool chatDialog::showsPage(std::string_view name) const { return name == privatePage && tabs.selectindex() == privateTab; }

void chatDialog::onWish(const Wish& wish) {
    // A wish without a page, or for another page, leaves the tab and the private partner as they
    // are.
    if (wish.page != privatePage) return;
    chat.setPrivateChat(wish.argument);
    tabs.setSelectIndex(privateTab);
}

void chatDialog::onSlideIn() {
    playOpenDialogSound(*this);
    // The lines must be there before the lists scroll, so this doesn't wait for the next redraw.
    // Scrolling afterwards also brings back a list that has no new lines but was left scrolled up.
    redraw.now();
    for (auto& rows : lists) rows.list.ScrollToEnd();
}

void chatDialog::onSlideOut() {
    nameMenu.hide();
    input.loseFocus();
}

void chatDialog::showLines() {
    for (auto& rows : lists) {
        // If the player holds one list, the rest of the update waits. Lists already done lose
        // nothing, as catchUp adds only the lines they lack.
        if (rows.list.isHeld()) return redraw.request();
        const bool holdsAllLines = &rows == &lists[allLinesTab];
        rows.catchUp([&](chatMessage& row, const SharedLine& line) {
            row.setMessage(line, get<Q8Panel>(28), holdsAllLines);
            // catchUp calls this only for rows it has just added, so a row gets one listener.
            listen(row.nameTapped, [this](const std::string& name) { Opencheck(name); });
        });
    }
}

void chatDialog::showDestination() {
    constexpr float fullHeight = 440, heightAboveTarget = 410;
    const std::string target = chat.destination().target;
    privateTarget.setVisible(!target.empty());
    privateTarget.setText(Ink{0xCC33FF}("您对") + CHAT_NAME_COLOR(shownName(target) + ':'));
    for (auto& rows : lists) {
        // A private target needs a line of its own, so the lists give up 30 of their 440. Without
        // the scroll below, the shorter list could hide its last lines.
        rows.list.setHeight(target.empty() ? fullHeight : heightAboveTarget);
        rows.list.ScrollToEnd();
    }
}

void chatDialog::Opencheck(const std::string& name) {
    constexpr float heightWithBan = 472;
    const bool ownsTheCity = MainPlayer::getme().name() == hud::GameData::getme().cityOwnerName.get();
    menuName = name;
    get<Q8Button>(banButton).setVisible(ownsTheCity);
    // The height is set in both cases, or a menu once enlarged for the ban button would stay that
    // tall.
    nameMenu.setHeight(ownsTheCity ? heightWithBan : nameMenu.getUIHeight());
    nameMenu.show();
}

// Writing

void chatDialog::pressEnter() {
    // Enter sends only from an open window with text in it. In a closed one, it opens the window
    // and goes to the input, even if a text from earlier is still there; that text takes a second
    // Enter.
    if (isOpen() && !input.text().empty()) return sendInput();
    if (!isOpen()) show();
    useVoice(false);
    input.makeFocus();
}

void chatDialog::sendInput() {
    constexpr std::size_t mostCharacters = 60;
    const auto refuse = [this](ChatRefusal why) { notice(text("system", why), *this); };
    const MainPlayer& player = MainPlayer::getme();
    const std::string typed = input.text();
    nameMenu.hide();
    if (SystemUtil::isDesktop()) input.makeFocus(); // on a phone, the keyboard would cover the chat
    // The first check that fails decides the notice, and the typed text stays in the input to be
    // corrected.
    if (typed.empty()) return refuse(inputIsEmpty);
    // The limit is in characters, not bytes: 60 Chinese characters pass, though they take 180
    // bytes in UTF-8.
    if (countCharacters(typed) > mostCharacters) return refuse(inputTooLong);
    if (chat.tab() == Channel::CHAT_TYPE_CLAN && player.guildId() == 0) return refuse(needsGuild);
    if (chat.tab() == Channel::CHAT_TYPE_GROUP && player.groupId() == 0) return refuse(needsTeam);
    // The input is emptied only if the chat accepts the line; otherwise the player can send it
    // again without retyping.
    if (chat.SendChat(typed)) input.setText("");
}

void chatDialog::sharePlace() {
    // A player without a team gets the same notice here as for a typed line.
    if (chat.tab() == Channel::CHAT_TYPE_GROUP && MainPlayer::getme().groupId() == 0) notice(text("system", needsTeam), *this);
    else chat.sharePlace();
}

void chatDialog::useVoice(bool on) {
    // The two panels are switched together, so that just one of typing and talking is offered.
    get<Q8Panel>(48).setVisible(!on);
    get<Q8Panel>(49).setVisible(on);
}

}
