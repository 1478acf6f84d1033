/*
 * Lets a player log in with an account and password on a chosen server, and add or remove servers.
 * AccountServers holds the servers, and initInternalSvrlist rebuilds the rows from it after each
 * change, so the index that a row's handlers hold stays right. submit turns the typed text and the
 * chosen server into a request and keeps a copy. When progress reaches PROG_SELCHAR,
 * rememberAccount saves the account from that copy.
 */
#include "ui/login/AccountForm.h"

#include "engine/runtime/Leftovers.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/development.h"
#include "game/script/notice.h"

namespace login {

namespace {

// A row is 60 high, so a pitch of 62 leaves a gap of 2: the third row is at y 124.
constexpr float rowPitch = 62, addFormX = 330;
// The values are the screen's control numbers, counting up from 45 to 49. A field inserted in the
// middle would shift those after it.
enum AddEdit { nameEdit = 45, addressEdit, zoneEdit, trueZoneEdit, platformEdit };

}

struct AccountForm::ServerRow : Q8Panel {
    Q8Label label;
    Q8Button remove;

    ServerRow(const ServerEntry& server, bool removable) {
        setSize(386, 60);
        setBgImage("server_xzk", "1,11");
        label.setPosition(54, 0);
        label.setSize(278, 60);
        label.setHVAlign("center");
        label.setFontsize(30);
        label.setShrink(true);
        label.setText(escapeMarkup(server.name), Colour{0xF7E9C4});
        addChild(label);
        remove.setPosition(336, 10);
        remove.setBgImage("server_des", "1");
        // Without a parent the button isn't on the screen, so a fixed server offers no way to
        // remove it, although the tap handler is set for each row.
        if (removable) addChild(remove);
    }
};

AccountForm::AccountForm(Q8Dialog& screen) : screen(screen) {
    const LoginData& saved = LoginData::getme();
    if (saved.username.empty()) setAccountAndPswd(development::account, development::password);
    else setAccountAndPswd(saved.username, saved.password);
    password.setPassword(true);
    screen.listen(password.entered, [&screen] { screen.get<Q8Button>(2).callclick(); });
    screen.listen(Session::getme().progressChanged, [this](Progress now) {
        if (now == PROG_SELCHAR) rememberAccount();
    });
    if (development::isOn) screen.get<Q8Panel>(1).onTap([this] { countLogoTap(); });

    selector.clipRect = Rect{0, 0, 386, 60};
    selector.onTap([this] { list.setVisible(!list.visible()); });
    addEntry.onTap([this] { openAddForm(); });
    addForm.onTap([] {}); // so that taps on the form don't reach the controls behind it
    screen.get<Q8Button>(50).onTap([this] { closeAddForm(); });
    screen.get<Q8Button>(51).onTap([this] { createServer(); });
    for (const int number : {zoneEdit, trueZoneEdit, platformEdit}) screen.get<Q8Edit>(number).setRestrict("0-9");

    initInternalSvrlist();
    setShown(SystemUtil::isDesktop());
}

// Defined here because the unique_ptrs in `rows` need the complete ServerRow to destroy it.
AccountForm::~AccountForm() = default;

void AccountForm::setShown(bool shown) {
    form.setVisible(shown);
    selector.setVisible(shown);
    list.hide();
    addForm.hide();
}

void AccountForm::setAccountAndPswd(const std::string& name, const std::string& secret) {
    account.setText(name);
    password.setText(secret);
}

// A tap less than 800 ms after the previous one adds 1, and a later one starts again at 0. The
// very first tap has no predecessor and counts 1, so four quick taps reach 4 then; after a pause
// it takes five (0, 1, 2, 3, 4).
void AccountForm::countLogoTap() {
    const Milliseconds now = Clock::getme().now();
    logoTaps = now - lastLogoTap.value_or(now) < 800ms ? logoTaps + 1 : 0;
    lastLogoTap = now;
    if (logoTaps < 4) return;
    logoTaps = 0;
    if (!screen.get<Q8Panel>(6).visible()) setShown(!form.visible());
}

std::optional<LoginRequest> AccountForm::submit() {
    if (account.text().empty()) {
        notice("请输入账号");
        return {};
    }
    list.hide();
    const ServerEntry* server = servers.chosen();
    LoginRequest request = server ? server->loginRequest() : LoginRequest{};
    request.account = account.text();
    request.password = password.text();
    // In development builds, "tom@3@7" logs in as tom with zone 3 and true zone 7. The rest of the
    // request still comes from the chosen server.
    if (const Fields<'@'> shortcut{account.text()}; development::isOn && shortcut.size() >= 3) {
        request.account = shortcut[0];
        request.zone = shortcut[1];
        request.trueZone = shortcut[2];
        request.password = development::password;
    }
    return submitted = request;
}

// Call it only after a successful login.
void AccountForm::rememberAccount() {
    // A hidden form means that the player came in through the channel. An account submitted
    // earlier must not replace the channel's user in the saved data then.
    if (!submitted || !form.visible()) return;
    LoginData& saved = LoginData::getme();
    saved.username = submitted->account;
    saved.password = submitted->password;
    saved.saveMsg();
}

void AccountForm::initInternalSvrlist() {
    // This may run inside a tap handler of one of these rows, so they are silenced and handed to
    // Leftovers instead of being destroyed while their handler still runs.
    for (auto& row : std::exchange(rows, {})) {
        row->silence();
        row->removeFromParent();
        Leftovers::getme().keep(std::move(row));
    }
    for (std::size_t index = 0; index < servers.all().size(); ++index) {
        ServerRow& row = *rows.emplace_back(std::make_unique<ServerRow>(servers.all()[index], servers.isOwn(index)));
        row.setY(float(index) * rowPitch);
        // Compares addresses, not contents: chosen() points into the same vector, so of two equal
        // entries just the first is marked.
        row.setShowBgType(&servers.all()[index] == servers.chosen());
        row.onTap([this, index] {
            servers.choose(index);
            list.hide();
            initInternalSvrlist();
        });
        row.remove.onTap([this, index](Triggered& tap) {
            // Keeps the tap from going on to the row, whose handler would choose whichever server
            // has moved to this index.
            tap.stopped = true;
            servers.remove(index);
            initInternalSvrlist();
        });
        list.addChild(row);
    }
    addEntry.setY(float(rows.size()) * rowPitch);

    Q8Label& chosen = screen.get<Q8Label>(16);
    chosen.setHVAlign("center");
    chosen.setShrink(true);
    chosen.setPlainText(servers.chosen() ? servers.chosen()->name : "请选择服务器");
}

void AccountForm::openAddForm() {
    list.hide();
    addForm.setPosition(addFormX, -addForm.height());
    addForm.show();
    // The form comes down from above the screen until its lower edge meets the top of the
    // selector: with the selector at y 400 and a form 300 high, it stops at y 100.
    addFormGlide.moveto(addFormX, screen.toLocal(selector.toGlobal({})).y - addForm.height());
}

void AccountForm::closeAddForm() {
    addFormGlide.moveto(addFormX, -addForm.height(), Glide::usual, [this] { addForm.hide(); });
}

void AccountForm::createServer() {
    const auto typed = [this](AddEdit edit) { return screen.get<Q8Edit>(edit).text(); };
    // If add refuses the entry, the fields keep their text and the form stays open, so the player
    // can correct it.
    if (!servers.add({.name = typed(nameEdit),
                      .address = typed(addressEdit),
                      .zone = typed(zoneEdit),
                      .trueZone = typed(trueZoneEdit),
                      .platformId = leadingInt(typed(platformEdit))}))
        return notice("请填写名称和地址，不要使用 @ 和 #");
    screen.get<Q8Edit>(nameEdit).setText(""); // so that a second tap adds no second server
    // add appends, so the new server is the last one. It is chosen before the rows are rebuilt,
    // because they show the choice.
    servers.choose(servers.all().size() - 1);
    closeAddForm();
    initInternalSvrlist();
}

}
