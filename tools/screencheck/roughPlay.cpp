/*
 * Lets a random player act on a complete test client whose incoming messages pass through a faulty
 * line. Each deed is followed by a random rest, and the rests drive clock, server, line and client
 * frame by frame. Afterwards the game runs without the faulty line, logs in again, and the data of
 * client and server are compared by key. All parts draw from one seeded random source, and the
 * seed stands in each reported step.
 */
#include "screencheck/roughPlay.h"

#include "app/Morv_Main.h"
#include "engine/runtime/TestSocket.h"
#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "features/settings/server/Stored.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/requests.h"
#include "game/login/LoginFlow.h"
#include "game/map/TestMap.h"
#include "game/script/orders.h"
#include "game/settings/UserSettings.h"
#include "screencheck/Meeting.h"
#include "screencheck/damage.h"

namespace screencheck {

namespace {

constexpr int deedsOfARun = 300;
constexpr Milliseconds betweenFrames = 2 * TestClient::frameTime;

// Progress alone isn't enough, because the client can be reconnecting while it still counts as in
// the game.
bool inTheGame() { return Session::getme().progress() == PROG_GAME && !Session::getme().isReconnect; }

// The container must not be empty, since there is no index to choose then. Callers check this
// where it can happen.
auto& oneOf(auto& all, Random& random) { return all[std::size_t(random.between(0, int(std::size(all)) - 1))]; }

// A bad connection: loses, repeats, delays, damages or invents the server's messages.
class BadLine {
public:
    BadLine(TestSocket& client, Random& random) : client(client), random(random) {}

    // Call it after the server has sent its messages, and before the client reads them.
    void carry() {
        // Delayed messages belong to the lost connection and must not turn up in the next one.
        if (client.state() != Socket::State::open) return late.clear();
        // Takes the server's bytes out of the socket and cuts them into messages, so that each can
        // meet its own fate before it is put back for the client.
        FrameCutter cutter;
        cutter.feed(client.read());
        for (RawMessage message; cutter.next(message) == FrameCutter::Found::message;) carry(message);
        if (random.between(1, 10) == 1) makeUp();
        // All delayed messages arrive together, in their old order, but behind newer ones.
        if (!late.empty() && random.between(1, 10) == 1) client.arrive(std::exchange(late, {}));
    }

private:
    // Bytes at the edges of the signed and unsigned ranges, where counts and indices in a message
    // are most likely to go wrong.
    static constexpr u8 extremes[] = {0, 1, 0x7F, 0x80, 0xFF};

    void carry(RawMessage message) {
        const std::span<const u8> frame = writer.frame(message);
        // Of 30 messages, on average one is lost, one comes twice, one is late and two are
        // damaged. A broken frame is much rarer, 1 in 600. The rest arrive unchanged.
        switch (random.between(1, 30)) {
        case 1: return; // lost
        case 2: client.arrive(frame); break;
        // Copies the bytes, since the frame is only a span and the writer is used again for the
        // next message.
        case 3: late.insert(late.end(), frame.begin(), frame.end()); return;
        case 4:
        case 5: return carryDamaged(message);
        case 6:
            if (random.between(1, 20) == 1) return carryBroken(frame);
        }
        client.arrive(frame);
    }

    // Changes the content and then frames it anew, so the client still finds a whole message and
    // its handlers have to cope with the damage.
    void carryDamaged(RawMessage message) {
        // Random bytes would seldom get far in a script command, so damage() supplies the
        // variants. A command without variants is lost.
        if (message.id == stQuestScriptDataDecoder::value) {
            const std::vector<Damaged> ways = damage(message.as<stQuestScriptDataDecoder>().str);
            if (!ways.empty()) client.arrive(writer.frame(stQuestScriptDataDecoder{.str = oneOf(ways, random).command}));
            return;
        }
        Bytes fields{message.fields.begin(), message.fields.end()};
        switch (random.between(1, 4)) {
        // May cut off everything or nothing: 12 bytes become 0 to 12.
        case 1: fields.resize(std::size_t(random.between(0, int(fields.size())))); break;
        case 2:
            message.id.subcmd = u8(random.between(0, 255));
            break; // keeps the fields, but takes the id of another message of its group
        default:
            // Changes one to four bytes. The same place may be hit twice, and a message without
            // fields stays as it is.
            for (int changes = random.between(1, 4); changes > 0 && !fields.empty(); --changes)
                oneOf(fields, random) = oneOf(extremes, random);
        }
        client.arrive(writer.frame(RawMessage{message.id, fields}));
    }

    void makeUp() {
        constexpr u8 groups[] = {1, 2, 3, 4, 8, 9, 10, 31, 32, 40, 42, 43, 200, 255};
        Bytes fields(std::size_t(random.between(0, 700)));
        // Three of four bytes are 0, and the fourth is 0 in one of five cases, so about 80% are
        // zeros.
        for (u8& value : fields) value = random.between(0, 3) ? u8{0} : oneOf(extremes, random);
        client.arrive(writer.frame(RawMessage{{oneOf(groups, random), u8(random.between(0, 200))}, fields}));
    }

    // Damages the finished frame, including what the writer has put around the fields, so even the
    // cutting into messages may fail.
    void carryBroken(std::span<const u8> frame) {
        Bytes bytes{frame.begin(), frame.end()};
        // Xor with a value other than 0 changes the byte for certain.
        oneOf(bytes, random) ^= u8(random.between(1, 255));
        client.arrive(bytes);
    }

    TestSocket& client;
    Random& random;
    FrameWriter writer;
    // The frames of delayed messages, one behind the other.
    Bytes late;
};

// One random player with a client and server of its own. The order of the last members matters:
// the line refers to the random source and to the game's socket, so both must exist before it.
class Monkey {
public:
    Monkey(unsigned seed, Report& report) : report(report), name(formatText("seed %d", seed)), random(seed) {}
    ~Monkey() { game.takeErrors(); } // damaged data may make handlers throw

    void play();
    void logInAnew();
    void compareWithServer();

private:
    struct Deed {
        const char* name;
        int weight; // how often, compared with the others
        void (Monkey::*act)();
    };
    static const Deed deeds[];

    void step(const std::string& what) { report.step(name + ", " + what); }
    void rest(Milliseconds);
    void logIn();

    using Holdings = std::map<std::string, std::string>;
    Holdings knownToClient() const;
    Holdings knownToServer();

    void tapControl();
    void tapAnywhere() { touch(anywhere(), {}); }
    // The way is the difference of two points, so a drag can end outside the stage: on a width of
    // 1000, anywhere from -1000 to 2000.
    void drag() { touch(anywhere(), anywhere() - anywhere()); }
    void touch(Point from, Point way);
    Point anywhere() { return {random.share() * stageWidth(), random.share() * stageHeight()}; }
    void sayYes() { alertdialogmanager::getme().ok(); }
    void pressKey() { game.key(Key(random.between(0, int(Key::count) - 1))); }
    void type();
    void openOne();
    void closeOne();
    void travel();
    void hunt() { game.tap("control", 33); }
    // The amounts include -1 and 0, which no shop should accept.
    void buy() { order("SuiShengShangDian_BuyItem", random.between(101, 104), random.between(-1, 20)); }
    void moveItem();
    void leaveWindow();
    void loseLine() { game.socket.hangUp(); }
    void loseServer();

    Report& report;
    const std::string name;
    Random random;
    TestClient game{PROG_GAME, TestClient::sampleServer};
    BadLine line{game.socket, random};
};

// The weights add up to 107. A tap on a control thus comes about 84 times in 300 deeds, and a lost
// connection about 3 times. A new deed needs only a line here and a method.
constexpr Monkey::Deed Monkey::deeds[] = {{"a tap on a control", 30, &Monkey::tapControl},
                                          {"a tap anywhere", 15, &Monkey::tapAnywhere},
                                          {"a drag", 8, &Monkey::drag},
                                          {"a yes", 8, &Monkey::sayYes},
                                          {"a key", 4, &Monkey::pressKey},
                                          {"typing", 4, &Monkey::type},
                                          {"opening a dialog", 12, &Monkey::openOne},
                                          {"closing a dialog", 8, &Monkey::closeOne},
                                          {"travelling", 3, &Monkey::travel},
                                          {"hunting", 3, &Monkey::hunt},
                                          {"buying", 3, &Monkey::buy},
                                          {"moving an item", 6, &Monkey::moveItem},
                                          {"leaving the window", 1, &Monkey::leaveWindow},
                                          {"losing the connection", 1, &Monkey::loseLine},
                                          {"losing the server", 1, &Monkey::loseServer}};

void Monkey::play() {
    std::vector<const Deed*> lots;
    // Puts each deed into the lots as often as its weight says, so that an even draw gives the
    // wanted frequencies.
    for (const Deed& deed : deeds) lots.insert(lots.end(), std::size_t(deed.weight), &deed);
    for (int number = 1; number <= deedsOfARun; ++number) {
        const Deed& deed = *oneOf(lots, random);
        step(formatText("deed %d: %s", number, deed.name));
        guarded(deed.name, [&] { (this->*deed.act)(); });
        rest(Milliseconds{random.between(0, 1000)});
        // A silent reconnect is left to itself. At the login, the player waits ten deeds on
        // average, so that the screens before the game get their share of taps.
        const bool atTheLogin = Session::getme().progress() < PROG_LOADMAP && !Session::getme().isReconnect;
        if (atTheLogin && random.between(1, 10) == 1) logIn();
    }
}

// Moves the game on by whole steps, so a remainder counts as one more step, and 0 ms does nothing.
// The line must come after the server and before the client's frame, or the client would read the
// messages undamaged. Only time that passes here is subject to the bad line.
void Monkey::rest(Milliseconds time) {
    for (; time > 0ms; time -= betweenFrames) {
        game.clock.pass(betweenFrames);
        game.serve();
        line.carry();
        Morv_Main::getme().frame();
    }
}

// Goes back to the choice of server first, so that it works from any state. The messages of the
// login don't pass through the bad line, and can't be lost there.
void Monkey::logIn() {
    step("a login");
    LoginFlow::getme().toSelectServer();
    game.goOnTo(PROG_GAME);
}

// The deeds

void Monkey::tapControl() {
    const std::vector<Q8Dialog*> dialogs = dialogsOnScreen();
    if (dialogs.empty()) return;
    // Two of three taps go to the last dialog in the list, the others to any. With four dialogs,
    // the last one gets 2/3 + 1/12, or three quarters.
    const KeyedControls controls = tappableControls(*(random.between(0, 2) ? dialogs.back() : oneOf(dialogs, random)));
    if (controls.empty()) return;
    const auto& [key, control] = oneOf(controls, random);
    step("a tap on " + key.name);
    touch(control->centreOnStage(), {});
}

// A tap has an empty way: it begins and ends without a frame between. A drag of 100 moves to 20,
// 40, 60, 80 and 100 with a step of the game before each, and ends there. Dialogs may thus open or
// close under the finger.
void Monkey::touch(Point from, Point way) {
    const auto feel = [&](TouchReport::Phase phase, Point at) {
        game.window.input({.id = 1, .phase = phase, .x = at.x, .y = at.y}); // the window is as large as the stage
    };
    feel(TouchReport::began, from);
    for (int part = 1; part <= 5 && way != Point{}; ++part) {
        rest(betweenFrames);
        feel(TouchReport::moved, from + way * (float(part) / 5));
    }
    feel(TouchReport::ended, from + way);
}

void Monkey::type() {
    // Either a text with markup, a format sign and separators, which would show wherever input is
    // used unescaped, or a number that may be negative or too large.
    game.window.textTyped(random.between(0, 1) ? "<a href='event:x'>%s`,\"" : toText(random.between(-1, 99999)));
    game.key(Key::enter);
}

void Monkey::openOne() {
    const DialogEntry& entry = oneOf(Q8UIManager::getme().entries(), random);
    // Dialogs that are met elsewhere are passed over, so this deed may do nothing.
    if (entry.rules.metAt != MetAt::game) return;
    step("opening " + entry.name);
    order("Shot", entry.name);
    if (random.between(0, 1)) rest(200ms); // otherwise the data arrives when the dialog is open
    openDialog(entry.name);
}

void Monkey::closeOne() {
    // Leaves the last dialog open, so that there is something to tap.
    const std::vector<Q8Dialog*> dialogs = dialogsOnScreen();
    if (dialogs.size() > 1) oneOf(dialogs, random)->Close();
}

void Monkey::travel() {
    order("Sample_Move", random.between(TestMap::town, TestMap::cave), random.between(0, 60), random.between(0, 60));
}

void Monkey::moveItem() {
    using namespace items;
    ItemStore& store = ItemStore::getme();
    // Doesn't wait for the answer, so the choice below is made from what the client knows now.
    store.requestStoreItems();
    constexpr ContainerType containers[] = {TYPE_BAG, TYPE_STORE, TYPE_EQUIP};
    const ItemContainer* const held[] = {&store.bag(), &store.warehouse(), &store.worn()};
    const ItemContainer& from = *oneOf(held, random);
    if (from.empty()) return;
    // A copy, because the requests may change the container.
    const stItem item = from.begin()[random.between(0, from.size() - 1)];
    switch (random.between(1, 6)) {
    case 1: requestUse(item.i64ItemID); break;
    // The amounts run from -1 to the whole stack, so both ends of the allowed range are
    // overstepped or touched.
    case 2: requestSplit(item.i64ItemID, random.between(-1, item.dwCount)); break;
    case 3: requestDiscard(item.i64ItemID); break;
    // Half of the deeds are moves. The target may be the same container, a taken place or the
    // place -1.
    default: putonEquip(item, oneOf(containers, random), random.between(-1, 40));
    }
}

void Monkey::leaveWindow() {
    game.window.focus(false);
    rest(3s);
    game.window.focus(true);
}

void Monkey::loseServer() {
    game.realm().scenario.gone = true;
    rest(Milliseconds{random.between(0, 20'000)});
    game.realm().scenario.gone = false;
}

// The end

void Monkey::logInAnew() {
    step("the connection is good again");
    // Gives a running reconnect the chance to finish. Only if that fails, or the player was thrown
    // out, is a full login made.
    for (int frames = 0; frames < 1000 && !inTheGame(); ++frames) game.pass(betweenFrames);
    if (!inTheGame() || Session::getme().isForceKick()) logIn();
    step("a silent re-login");
    game.socket.hangUp();
    // Without this wait, the next one would end at once, because the client still counts as in the
    // game until it notices the loss.
    game.passUntil([] { return Session::getme().isReconnect; });
    game.passUntil(inTheGame);
}

// Waits until client and server have the same data: during a fight, a change may still be on its way.
void Monkey::compareWithServer() {
    step("what the player has");
    for (Q8Dialog* dialog : dialogsOnScreen())
        if (dialog->DialogName() != "control") dialog->Close(); // a window of settings saves them when it closes
    items::ItemStore::getme().requestStoreItems();
    for (int frames = 0; frames < 250 && knownToClient() != knownToServer(); ++frames) game.pass(betweenFrames);
    Holdings client = knownToClient(), server = knownToServer();
    // Gives the client an empty value for what only the server has, and server[what] below does
    // the reverse. An item that one side lacks is thus reported with an empty text for that side.
    for (const auto& [what, value] : server) client.try_emplace(what);
    for (const auto& [what, value] : client)
        if (value != server[what]) report.add(what, "differs", "client " + value + ", server " + server[what]);
}

// Used for both sides, so that equal items give equal texts.
std::string described(const items::stItem& item) {
    return formatText("%d x %d in %d at %d", item.dwCount, item.dwBaseID, int{item.location.btLocation}, item.slot());
}

// The keys must be built just as in knownToServer, because the comparison goes by them. A quick
// slot with the id 0 counts as empty and is left out.
Monkey::Holdings Monkey::knownToClient() const {
    const MainPlayer& player = MainPlayer::getme();
    Holdings all{{"settings", wire::dump(settinginfo())},
                 {"gold", toText(player.m_dwGold.get())},
                 {"ingots", toText(player.m_dwMoney.get())},
                 {"coupons", toText(player.m_dwBindMoney.get())}};
    const items::ItemStore& store = items::ItemStore::getme();
    for (const items::ItemContainer* container : {&store.bag(), &store.warehouse(), &store.worn()})
        for (const items::stItem& item : *container) all["item " + item.getItemId()] = described(item);
    for (const auto& [id, skill] : combat::Skills::getme().all()) all["skill " + toText(id)] = wire::dump<stSkillLvl>(skill);
    for (int row = 0; row < combat::QuickSlots::rows; ++row)
        if (const combat::Slot slot = combat::QuickSlots::getme().at(row); slot.id != 0)
            all["slot " + toText(row)] = toText(slot.id);
    return all;
}

// The test has a single player, the first visitor. His data is read straight from the server's
// state, without any message.
Monkey::Holdings Monkey::knownToServer() {
    SampleRole& role = game.realm().visitors.front()->role;
    const auto& own = role.state<items::server::Belongings>();
    const auto& fighter = role.state<combat::server::Fighter>();
    Holdings all{{"settings", wire::dump(role.state<settings::server::Stored>().record)},
                 {"gold", toText(own.gold)},
                 {"ingots", toText(own.money)},
                 {"coupons", toText(own.giftCoupons)}};
    for (const items::stItem& item : own.all) all["item " + item.getItemId()] = described(item);
    for (const stSkillLvl& skill : fighter.skills) all["skill " + toText(skill.skillid)] = wire::dump(skill);
    for (const auto& [row, slot] : fighter.slots) all["slot " + toText(row)] = toText(slot.i64Id.bits);
    return all;
}

}

// The order matters: the comparison makes sense only after the new login has replaced what damaged
// messages left in the client.
void playRoughly(unsigned seed, Report& report) {
    Monkey monkey{seed, report};
    monkey.play();
    monkey.logInAnew();
    monkey.compareWithServer();
}

}
