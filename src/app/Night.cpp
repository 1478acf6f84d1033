/*
 * Plays hours of unattended game against the sample server in simulated time, and measures the
 * client's memory and frame time. The constructor prepares the character and the hunting ground.
 * `pass` then sells old loot, changes roles and maps, opens the dialogs, follows quests and hunts
 * on two maps. `rest` passes time through `frame`, where the server works first and the client
 * after it, so that the memory of each can be told apart. Quests and hunts check their own result
 * and throw if the character got stuck, gained nothing or was led away.
 */
#include "app/Night.h"

#include "app/Morv_Main.h"
#include "app/onScreen.h"
#include "engine/component/Q8UIManager.h"
#include "engine/display/Glyphs.h"
#include "engine/display/PicturePages.h"
#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "features/quests/server/chain.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/chatRecords.h"
#include "game/login/LoginFlow.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"
#include "server/Realm.h"
#include "server/population.h"
#include "timing.h"

#include <malloc.h>

namespace {

constexpr std::size_t hunter = 0; // index in the list of characters
constexpr MapCell atTheWolves{39, 27}, outOfTheirSight{44, 46};
constexpr int instance = 4302; // the server puts no monsters on this map
constexpr Haunt instanceGround{instance, {22, 24}, {33, 29}};
constexpr int levelBefore = 74; // at level 75, the client presents a new function and waits for a touch
constexpr Milliseconds betweenFrames = Milliseconds{1s} / Morv_Main::FRAMERATEMIN; // the rate of an untouched screen
constexpr int huntButton = 33, joystick = 19;
constexpr int refusedStep = 10; // the server refuses every tenth step

double heapInUse() {
    // `uordblks` counts the blocks in use within the heap, `hblkhd` the large ones that `malloc`
    // maps separately. Only the sum shows all of them.
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd);
}

bool inTheGame() { return Session::getme().progress() == PROG_GAME && !Session::getme().isReconnect; }

// There is no golem in the town, so this quest stays open and always leads the character there.
const quests::server::SampleQuest openQuest{.id = 1,
                                            .type = quests::MAINQUEST_ID,
                                            .name = "石魔",
                                            .endNpc = 1,
                                            .goal = {.count = 1, .monster = 2, .place = {TestMap::town, {30, 30}}}};
const quests::server::SampleQuest questInTheInstance{.id = 2,
                                                     .type = quests::MAINQUEST_ID,
                                                     .name = "野狼",
                                                     .endNpc = 3, // on the field
                                                     .goal = {.count = 2, .monster = 1, .place = {instance, {28, 27}}}};

}

Night::Night() {
    rest(1s);
    game.realm().scenario.refusedStep = refusedStep;
    Visitor& visitor = *game.realm().visitors.front();
    visitor.role.state<quests::server::Journal>().main = {&openQuest, 0, quests::QUESTDOING};
    combat::server::setLevel(visitor, levelBefore);
    // The server leaves this map empty, so the second hunt of each hour needs these three wolves.
    // They start at (25, 26), (26, 26) and (27, 26), or at the nearest free cells.
    for (int wolf = 0; wolf < 3; ++wolf) {
        Inhabitant one = monsterInhabitant(1);
        one.haunts = {&instanceGround, 1};
        one.place = one.goal = game.realm().world.nearestFree({instance, {25 + wolf, 26}}).value();
        game.realm().world.enter(std::move(one));
    }
    for (const items::stItem& item : belongings().all) lastOwn = std::max(lastOwn, item.i64ItemID);
}

void Night::pass(const Hour& hour) {
    sellLoot();
    // The last change always leads back to the hunter: three changes choose the roles 1, 2 and 0.
    // A single change logs in again with the hunter, and zero changes do nothing.
    for (int change = 1; change <= hour.roleChanges; ++change)
        become(change < hour.roleChanges ? hunter + std::size_t(change) : hunter);
    // Begins with the town and then alternates with the field, so that successive journeys lead to
    // different maps.
    for (int change = 0; change < hour.mapChanges; ++change)
        travel(change % 2 ? TestMap::field : TestMap::town, change % 2 ? atTheWolves : MapCell{30, 30});
    openEveryDialog();
    // The clock jumps in one step, without frames in between. If the client loses its connection
    // by that, the game waits until it is back.
    if (hour.stalls) {
        game.clock.pass(10min);
        game.passUntil(inTheGame);
    }

    // Quests, journeys and both hunts run with the window in this state. It is restored before the
    // last journey.
    game.window.focus(!hour.minimised);
    game.window.minimised = hour.minimised;
    followQuests();
    travel(TestMap::field, outOfTheirSight); // from there, the server must lead the character to the wolves
    hunt(hour.length / 2, hour.lostConnections / 2);
    travel(instance, {28, 27});
    // The second hunt gets the odd loss: of three lost connections, the first hunt has 3 / 2 = 1
    // and this one 3 - 1 = 2.
    hunt(hour.length / 2, hour.lostConnections - hour.lostConnections / 2);
    game.window.minimised = false;
    game.window.focus(true);
    travel(TestMap::town, {30, 30});
    rest(1min);           // until unused pictures have been dropped
    game.server.forget(); // the list of sent messages, which only a test keeps
}

double Night::memoryInUse() const {
    constexpr double letterPage = Graphics::pageSize(Graphics::letters) * Graphics::pageSize(Graphics::letters);
    constexpr double cell = PicturePages::cell * PicturePages::cell * Graphics::bytesAPixel(Graphics::pictures);
    // Textures are added to the client's share of the heap: the used cells for pictures, and whole
    // pages for letters, counted with one byte a pixel.
    return heapInUse() - serversMemory + PicturePages::getme().used() * cell + Glyphs::getme().pageCount() * letterPage;
}

double Night::frameOfTheHunt() {
    travel(TestMap::field, atTheWolves);
    // Begins after the journey, so that only frames of the hunt are measured. Two minutes give
    // about 3600 of them, and their median hides single slow frames.
    frameTimes.emplace();
    hunt(2min, 0);
    const double middle = median(*frameTimes);
    frameTimes.reset();
    return middle;
}

void Night::rest(Milliseconds time) {
    // The time is rounded up to whole frames, so even a very short rest passes one.
    for (; time > 0ms; time -= betweenFrames) frame();
}

void Night::frame() {
    const Window::Hearing nobody{game.window, false}; // otherwise reactions to the server would count as the player's orders
    game.clock.pass(betweenFrames);
    // Measured around `serve` alone. The sum also falls when the server frees memory, so
    // `memoryInUse` can subtract what it holds at the moment.
    const double before = heapInUse();
    game.serve();
    serversMemory += heapInUse() - before;
    const double time = threadTime([] { Morv_Main::getme().frame(); });
    if (frameTimes) frameTimes->push_back(time);
}

void Night::become(std::size_t role) {
    LoginFlow::getme().toSelectServer();
    game.goOnTo(PROG_SELCHAR);
    LoginFlow::getme().chooseRole(role);
    game.passUntil(inTheGame);
    rest(2s);
}

void Night::travel(int map, MapCell cell) {
    // The character must stand on exactly this cell, so `cell` has to be one that can be entered.
    const auto isThere = [&] { return inTheGame() && gamemap::getme().boisready && MainPlayer::getme().cell() == cell; };
    order("Sample_Move", map, cell.x, cell.y);
    game.passUntil(isThere);
    rest(1s);
}

items::server::Belongings& Night::belongings() { return game.realm().visitors.front()->role.state<items::server::Belongings>(); }

// With a full bag, loot would stay on the ground, and the later hours would have more to draw.
void Night::sellLoot() {
    const auto isLoot = [this](const items::stItem& item) {
        // Requires both a higher id and a place in the bag, so the character's first belongings
        // and whatever is kept elsewhere stay.
        return item.i64ItemID > lastOwn && item.location.btLocation == items::TYPE_BAG;
    };
    std::list<items::stItem>& all = belongings().all;
    // The search begins anew after each sale, because `take` may remove the item from the list,
    // and the iterator would then be invalid. The loop ends because the full count is taken each
    // time.
    for (auto loot = std::ranges::find_if(all, isLoot); loot != all.end(); loot = std::ranges::find_if(all, isLoot))
        items::server::take(*game.realm().visitors.front(), *loot, int(loot->dwCount));
}

void Night::openEveryDialog() {
    // The names are collected first, so that opening dialogs can't disturb the walk through the
    // entries. "control" is left out because the quests and hunts need its buttons.
    std::vector<std::string> names;
    for (const DialogEntry& entry : Q8UIManager::getme().entries())
        if (entry.rules.metAt == MetAt::game && entry.name != "control") names.push_back(entry.name);
    for (const std::string& name : names) {
        order("Shot", name);
        rest(200ms);
        openDialog(name);
        rest(500ms);
        closeDialog(name);
    }
}

// Plays a loop quest with a lost connection, then a main quest in the instance.
void Night::followQuests() {
    using namespace quests::server;
    const auto visitor = [this]() -> Visitor& { return *game.realm().visitors.front(); }; // each new connection has a new Visitor
    const auto journal = [visitor]() -> Journal& { return visitor().role.state<Journal>(); };
    const auto follow = [this](const std::string& what, const std::function<bool()>& isDone) {
        constexpr Milliseconds patience = 90s; // after two minutes, an idle client would follow the main quest by itself
        // Looks once a second of game time. The limit holds for each call separately: the error
        // comes after 91 rests, when 91 s exceed the 90 s.
        for (Milliseconds waited{}; !isDone(); waited += 1s) {
            if (waited > patience) throw std::runtime_error(what + " has been left");
            rest(1s);
        }
    };
    end(visitor(), journal().loop); // one of the opened dialogs may have begun a loop quest
    accept(visitor(), journal().loop, {.quest = &questOf(quests::RANDOMSTARQUEST_ID), .stars = 1});
    follow("the way to the loop quest", [&] { return journal().loop.count > 0; });
    // The connection breaks after the first success, so the client must take up a half-finished
    // quest again when it is back.
    loseConnection();
    follow("the loop quest", [&] { return journal().loop.status == quests::QUESTCOMPLETED; });
    end(visitor(), journal().loop);

    end(visitor(), journal().main);
    accept(visitor(), journal().main, {.quest = &questInTheInstance});
    follow("the quest in the instance", [&] { return journal().main.status == quests::QUESTCOMPLETED; });
    // The quest's last character stands on the field, so a client that goes on by itself must
    // leave the instance.
    follow("the player of a quest that is done",
           [] { return gamemap::getme().m_nMapID != instance && gamemap::getme().boisready; });
    end(visitor(), journal().main);
    // Puts back the quest that can't be completed, so that the next hour begins as this one did.
    accept(visitor(), journal().main, {.quest = &openQuest});
    game.tap("control", joystick);
}

void Night::hunt(Milliseconds time, int lostConnections) {
    Visitor& visitor = *game.realm().visitors.front();
    combat::server::setLevel(visitor, levelBefore);
    // One point is missing for the next level, so the first gain raises the character from 74 to
    // 75. That is how the check after the hunt recognises a gain. Setting the level again also
    // undoes the rise from the previous hunt.
    visitor.role.state<combat::server::Fighter>().experience = combat::server::experienceNeeded(levelBefore) - 1;
    const int map = gamemap::getme().m_nMapID;
    game.tap("control", huntButton); // the last touch until the hunt ends
    // The losses lie between equal parts: a hunt of 30 min with two losses has three parts of 10
    // min. Each part goes in steps of 10 s with a chat message after each, which makes 60 messages
    // a part.
    for (int part = 0; part <= lostConnections; ++part) {
        if (part > 0) loseConnection();
        for (Milliseconds left = time / (lostConnections + 1); left > 0ms; left -= 10s) {
            rest(10s);
            game.server.push(ChatMessageEnDecoder{
                .btChatType = ChatMessageEnDecoder::CHAT_TYPE_WORLD, .szName = "踏雪寻梅", .szChatMsg = "还有人醒着吗？"});
        }
    }
    if (MainPlayer::getme().level() == levelBefore) throw std::runtime_error("the hunt has gained nothing");
    // The open main quest would lead the character to the town, so a different map or a
    // switched-off `AutoPlay` shows that something else has taken over.
    if (!combat::AutoPlay::getme().m_boAutoHoot() || gamemap::getme().m_nMapID != map)
        throw std::runtime_error("the hunter has been led away");
    game.tap("control", huntButton);
}

void Night::loseConnection() {
    game.socket.hangUp();
    // The client must notice the loss first. Without this wait, `inTheGame` would still be true
    // from before, and the next line would return at once.
    game.passUntil([] { return Session::getme().isReconnect; });
    game.passUntil(inTheGame);
}
