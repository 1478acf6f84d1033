/*
 * Tests the choice and creation of characters, from the controls down to the requests that reach
 * the server. Account logs in against a TestNetwork and opens the role screen; the tests then tap
 * controls by their layout IDs and compare screens, slots and requests. Two tests use a TestClient
 * with the sample server instead, to follow the login on into the game or the loading of its map.
 */
#include "app/TestClient.h"
#include "engine/component/MaskedWords.h"
#include "engine/component/TestScreen.h"
#include "engine/config/BdfManager.h"
#include "engine/network/TestNetwork.h"
#include "game/script/nameCheck.h"
#include "server/Realm.h"
#include "ui/login/createhero.h"
#include "ui/login/roleNames.h"
#include "ui/login/selectrole.h"

#include <gmock/gmock.h>
#include <set>

namespace login {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

stSelectPlayerInfo role(const char* name, i8 sex, i8 job, i32 lastLogin = 0) {
    return {.szName = name, .nlevel = 12, .Feature = {.sex = sex, .job = job}, .lastlogintime = lastLogin};
}

// An account that has just logged in.
struct Account : TestScreen {
    TestNetwork server;
    LoginFlow& flow = LoginFlow::getme();

    // The order matters: the login has to be answered, with the roles in the last message, before
    // showRoleScreen chooses a screen by them. The final second lets that screen finish sliding
    // in.
    explicit Account(std::vector<stSelectPlayerInfo> roles = {}) {
        flow.login({.host = "login.test", .account = "abc"});
        server.accept();
        server.push(PreAuthDecoder{});
        server.push(stUserLoginRet{.playsers = std::move(roles)});
        showRoleScreen();
        pass(1s);
    }

    // Finds filled and empty slots alike, since both are rows.
    static std::vector<Row*> slots() {
        std::vector<Row*> all;
        selectrole::getme().eachControl([&](Q8Component& control) {
            if (auto* row = dynamic_cast<Row*>(&control)) all.push_back(row);
        });
        return all;
    }
    static std::vector<std::string> shown() {
        std::vector<std::string> names;
        for (const Q8Dialog* dialog : Q8UIManager::shownDialogs(Layer::dialogs)) names.push_back(dialog->xmlName);
        return names;
    }
    static Q8Edit& nameBox() { return createhero::getme().get<Q8Edit>(14); }

    // The second after the tap gives a slide the time to end, so that the next tap meets a resting
    // screen.
    void press(const Q8Component& control) { tap(control), pass(1s); }
    template <class Screen> void press(int id) { press(*Screen::getme().find(id)); }
    // The box already holds an offered name, which has to go before the typing.
    void type(const std::string& name) {
        nameBox().setText("");
        tap(nameBox());
        window.textTyped(name);
    }
    std::vector<std::pair<int, std::string>> choices() const {
        std::vector<std::pair<int, std::string>> all;
        for (const auto& choice : server.sent<SelectAvaterEncoder>()) all.emplace_back(choice.nselectidx, choice.szName);
        return all;
    }
    std::vector<std::string> createdNames() const {
        std::vector<std::string> all;
        for (const auto& request : server.sent<LoginCreateCharacterEncoder>()) all.push_back(request.playerinfo.szName);
        return all;
    }
};

// In "赵,沈,陆" the last name has no comma after it, so it isn't drawn; a list without a comma still
// yields its single name.
TEST(RoleNames, AreDrawnFromAllButWhatFollowsTheLastComma) {
    const struct {
        const char *surnames, *given;
        std::set<std::string> names;
    } cases[]{
        {"赵,沈,", "风,云,", {"赵风", "赵云", "沈风", "沈云"}},
        {"赵,沈,陆", "风", {"赵风", "沈风"}},
        {"", "风,", {"风"}},
        {"", "", {""}},
    };
    TestDevice device;
    for (const auto& [surnames, given, names] : cases) {
        std::set<std::string> drawn;
        // With at most four possible names, a hundred draws miss one only with a negligible
        // chance.
        for (int i = 0; i < 100; ++i) drawn.insert(randomName(surnames, given));
        EXPECT_EQ(drawn, names) << surnames << " " << given;
    }
}

// The first part of each result is the name that remains, the second the removed characters,
// joined by commas.
TEST(RoleNames, LoseWhatTheFontOrTheWireCannotCarry) {
    const std::pair<const char*, SiftedName> cases[]{
        {"云Wu7?", {"云Wu7?", ""}},
        {"云😀涯\t", {"云涯", "😀,\t"}}, // the font lacks them
        {"한云", {"云", "한"}},        // it would arrive as "?"
        {"", {}},
    };
    TestStage device;
    for (const auto& [name, sifted] : cases) EXPECT_EQ(siftName(name), sifted) << name;
}

TEST(RoleNames, AreSearchedByWholeCharacters) {
    EXPECT_TRUE(holdsAnyOf("云　涯", "@　"));
    EXPECT_FALSE(holdsAnyOf("一", "　")); // their UTF-8 codes share a byte
    EXPECT_FALSE(holdsAnyOf("云", ""));
}

TEST(selectrole, FillsUpToFourSlotsAndShowsEveryRole) {
    for (const std::size_t count : {1u, 4u, 5u}) {
        // The name holds markup and the job is none of the three known ones; setInfo has to cope
        // with both.
        Account game{std::vector(count, role("<b>", 0, 9))};
        const auto slots = game.slots();
        ASSERT_THAT(slots, SizeIs(std::max<std::size_t>(count, 4)));
        for (std::size_t i = 0; i < slots.size(); ++i) {
            // Control 4 is the pattern of a filled slot and control 2 that of an empty one.
            EXPECT_EQ(slots[i]->ID, i < count ? 4 : 2);
            EXPECT_EQ(slots[i]->y() - slots[0]->y(), 134 * float(i));
        }
        EXPECT_EQ(slots[0]->get<Q8Label>(7).text(), "&lt;b&gt;");
    }
}

TEST(selectrole, EntersWithWhoPlayedLastUnlessAnotherIsTapped) {
    for (const bool tapped : {false, true}) {
        // Bob has the latest login, 9, so he is the default choice.
        Account game{{role("Ann", 2, 1, 5), role("Bob", 1, 3, 9), role("Cid", 1, 2, 7)}};
        if (tapped) game.press(*game.slots()[0]);
        EXPECT_EQ(game.slots()[0]->glow.has_value(), tapped);
        EXPECT_EQ(game.slots()[1]->glow.has_value(), !tapped);
        // The picture's name ends in the sex and the job: 21 for Ann, 13 for Bob.
        EXPECT_EQ(selectrole::getme().find(12)->getImageURL(), tapped ? "login_hero21" : "login_hero13");
        EXPECT_EQ(selectrole::getme().get<Q8Animation>(14).running(), !tapped); // Ann has only one effect
        game.press<selectrole>(1);
        EXPECT_THAT(game.choices(), ElementsAre(FieldsAre(tapped ? 0 : 1, tapped ? "Ann" : "Bob")));
    }
}

// The selection screen plays the first effect on control 13 for the male mage, but on 14 for the
// other two cases. The creation screen plays it on its first control, 26, for the same heroes.
TEST(selectrole, PlaysSomeHeroesFirstEffectOnTheSecondControl) {
    const struct {
        i8 sex, job;
        const char* firstEffect;
        int control;
    } cases[]{{1, 2, "fashihuoqiu", 13}, {2, 2, "fazhang", 14}, {1, 3, "daoshihuofu", 14}};
    for (const auto& [sex, job, firstEffect, control] : cases) {
        Account game{{role("Ann", sex, job)}};
        EXPECT_EQ(selectrole::getme().find(control)->getImageURL(), firstEffect);
        game.press(game.slots()[1]->get<Q8Button>(3));
        game.press<createhero>(job == 2 ? 24 : 25);
        game.press<createhero>(sex == 1 ? 6 : 7);
        EXPECT_EQ(createhero::getme().find(26)->getImageURL(), firstEffect) << "its layout has them in order";
    }
}

TEST(selectrole, OffersTheRolesAgainAfterARefusal) {
    stSelectPlayerInfo banned = role("Bob", 1, 1, 9);
    banned.playerBanTime = 1;
    // Bob is banned and is also the default, as the one who played last.
    Account game{{role("Ann", 2, 1), banned}};
    game.press<selectrole>(1);
    EXPECT_THAT(game.choices(), IsEmpty());

    game.press(*game.slots().at(0));
    game.press<selectrole>(1);
    // EnterGame has cleared the slots, and they stay away until the answer comes.
    EXPECT_THAT(game.slots(), IsEmpty());
    game.server.push(SelectAvaterDecoder{.nErrorCode = -4});
    EXPECT_THAT(game.slots(), SizeIs(4));
    game.press<selectrole>(1);
    // The second request shows that the selection has outlived the clearing: Ann is sent again
    // without a new tap on her slot.
    EXPECT_THAT(game.choices(), ElementsAre(FieldsAre(0, "Ann"), FieldsAre(0, "Ann")));
}

TEST(selectrole, KeepsWhoWasChosenWhileTheGameServerStillHoldsHer) {
    TestClient game{PROG_SELCHAR, TestClient::sampleServer};
    game.pass(1s);
    const std::string chosen = game.realm().roleList()[1].szName;
    // The refusal leads back to the login; once the code is 0 again, the client reaches the role
    // list without a tap.
    game.realm().scenario.gameLoginCode = -6;
    game.tap(*Account::slots().at(1));
    game.tap("selectrole", 1);
    game.passUntil([] { return Session::getme().progress() == PROG_LOGIN; });
    game.realm().scenario.gameLoginCode = 0;
    game.passUntil([] { return Session::getme().progress() == PROG_SELCHAR; });
    game.pass(1s);
    game.tap("selectrole", 1);
    game.passUntil([] { return Session::getme().progress() == PROG_GAME; });
    EXPECT_EQ(Session::getme().szName, chosen);
}

TEST(createhero, BackLeadsToTheRolesOrWithoutAnyToTheLogin) {
    {
        Account game{{role("Ann", 2, 1)}};
        game.press(game.slots()[2]->get<Q8Button>(3));
        EXPECT_THAT(game.shown(), ElementsAre("createhero"));
        game.press<createhero>(19);
        EXPECT_THAT(game.shown(), ElementsAre("selectrole"));
        EXPECT_EQ(selectrole::getme().x(), 0);
        EXPECT_EQ(Session::getme().progress(), PROG_SELCHAR);
        game.press<selectrole>(10);
        EXPECT_EQ(Session::getme().progress(), PROG_LOGIN);
    }
    Account newcomer;
    EXPECT_THAT(newcomer.shown(), ElementsAre("createhero"));
    // Without roles the creation screen is the first one, so its back button skips the list.
    newcomer.press<createhero>(19);
    EXPECT_EQ(Session::getme().progress(), PROG_LOGIN);
}

TEST(createhero, KeepsATypedNameUntilTheDiceAreThrown) {
    Account game;
    // Eight characters, one more than the box takes, so the last one is cut.
    game.type("一二三四五六七八");
    // Taps the taoist, the woman and then the creation; the change of sex must not replace the
    // typed name.
    for (const int id : {25, 7, 17}) game.press<createhero>(id);
    const auto requests = game.server.sent<LoginCreateCharacterEncoder>();
    ASSERT_THAT(requests, SizeIs(1));
    EXPECT_EQ(requests[0].playerinfo.szName, "一二三四五六七");
    EXPECT_THAT(requests[0].playerinfo.Feature, FieldsAre(2, 3, 0, 0, 0, 0));

    // Control 16 draws for the woman from list 2 and ends the typed state, so the tap on the man
    // then draws from list 1.
    for (const auto& [id, list] : {std::pair{16, 2}, {6, 1}}) {
        game.press<createhero>(id);
        const auto endsTheName = [&](const std::string& given) { return game.nameBox().text().ends_with(given); };
        EXPECT_TRUE(std::ranges::any_of(textList("name", list), endsTheName)) << game.nameBox().text();
    }
}

// Each case ends without a request: silently for an empty name, with the notice for a forbidden
// character, or with the alert for a letter that was removed.
TEST(createhero, SendsNoNameThatBreaksARule) {
    const struct {
        const char *typed, *left, *alert;
        bool noticed;
    } cases[]{
        {"", "", "", false},
        {"云 涯", "云 涯", "", true},
        {"我是客服", "我是*", "", true},
        {"云한涯", "云涯", "存在不允许使用的字符:한", false},
    };
    for (const auto& [typed, left, alert, noticed] : cases) {
        Account game;
        MaskedWords::getme().setFilterText({"客服"});
        game.type(typed);
        // Taps without the wait of `press`, so no second passes before the notice is read.
        game.tap(*createhero::getme().find(17));
        EXPECT_THAT(game.createdNames(), IsEmpty()) << typed;
        EXPECT_EQ(game.nameBox().text(), left);
        const Alert* box = alertdialogmanager::getme().shown();
        EXPECT_EQ(box ? box->content : "", alert);
        EXPECT_EQ(shownNotice(), noticed ? text("system", 238) : "");
    }
}

TEST(createhero, MakesAFourthRoleOnTheSampleServerAndEntersWithIt) {
    TestClient game{PROG_SELCHAR, TestClient::sampleServer};
    game.pass(1s);
    game.tap("selectrole", 3);
    game.pass(1s);

    // Takes the name of an existing character, which the sample server refuses with an alert.
    Account::nameBox().setText(game.realm().roleList()[0].szName);
    game.tap("createhero", 17);
    alertdialogmanager& alerts = alertdialogmanager::getme();
    game.passUntil([&] { return alerts.shown() != nullptr; });
    EXPECT_EQ(alerts.shown()->content, text("loginerrortxt", -1));
    alerts.ok();

    game.tap("createhero", 16);
    const std::string name = Account::nameBox().text();
    game.tap("createhero", 17);
    game.passUntil([] { return Session::getme().progress() == PROG_LOADMAP; });
    EXPECT_EQ(Session::getme().szName, name);
    EXPECT_THAT(namesOfDialogsOnScreen(), ElementsAre("loadmap"));
}

}

}
