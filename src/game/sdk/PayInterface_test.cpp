/*
 * Plays top-ups, push tokens and web requests through a simulated phone and compares the text of
 * what leaves it. A test calls `pay`, answers the recorded web request with an order number, and
 * then reads the calls that reached the channel and the device. Time moves by `pass`, because a
 * new order is ignored for a while after the last one. The last test replaces the recorded web
 * requests with real ones to a local TLS server.
 */
#include "game/sdk/PayInterface.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/network/records.h"
#include "engine/runtime/Base64.h"
#include "engine/runtime/SystemUtil.h"
#include "game/sdk/PushNotifications.h"
#include "game/sdk/TestPhone.h"

#include "web/WebServer.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A phone with a payment service. The calls made during the login are cleared, so a test sees just
// those that it causes itself. `payment` is initialised after the base class, so the simulated
// phone already exists when `getme` runs.
struct Till : TestPhone {
    explicit Till(Platform::System system = Platform::android, const std::string& appId = "a.game")
        : TestPhone(system, "sample", appId) {
        WebServices::getme().pay = "https://pay.test/";
        native.device.calls.clear();
        native.channel.calls.clear();
    }
    // Runs one order up to the server's answer. A test that places several must let 500ms pass in
    // between, or the next `pay` is ignored.
    void order(int yuan, const RequestController::Reply& reply) {
        payment.pay({.rmb = yuan});
        webRequests.answer(reply);
    }
    // Empty if no dialog is shown, so "no alert" can be compared like a text.
    static std::string alert() {
        const Alert* shown = alertdialogmanager::getme().shown();
        return shown ? shown->content : "";
    }
    PayInterface& payment = PayInterface::getme();
};

}

// The order request carries what the system tells: the advertising ids come from iOS alone, and
// Android sends "undefined". The manifest's fee point replaces the 1 in the payment call just for
// "stennic.game" on Android. The key is built from the price: 6 yuan give 600, hence
// "feePoint600", which answers 12.
TEST(PayInterface, OrdersOneAtATimeByWhatTheSystemTells) {
    const struct {
        Platform::System system;
        std::string appId, ids, payment;
    } cases[]{{Platform::android, "a.game", "idfa=undefined&idfv=undefined", R"(pay(600,"元宝",1,)"},
              {Platform::android, "stennic.game", "idfa=undefined&idfv=undefined", R"(pay(600,"元宝",12,)"},
              {Platform::ios, "stennic.game", "idfa=a%26d&idfv=v", R"(pay(600,"元宝",1,)"}};
    for (const auto& c : cases) {
        Till game{c.system, c.appId};
        // The "&" in the identifier checks the escaping: it must arrive as "%26", or it would
        // split the parameters.
        game.native.device.answers.insert({{"getADIdentifier", R"("a&d")"},
                                           {"getIDFV", R"("v")"},
                                           {"getDeviceID", R"("d 1")"},
                                           {R"(getManifestMeta("feePoint600"))", R"("12")"}});
        game.payment.pay({.rmb = 6});
        // Comes before the answer to the first order, so it must not lead to a second request.
        game.payment.pay({.rmb = 30});
        ASSERT_EQ(game.webRequests.asked.size(), 1u);
        EXPECT_EQ(game.webRequests.asked[0].url, "https://pay.test/InitOrder.php");
        EXPECT_EQ(game.webRequests.asked[0].params,
                  "userId=sample_1%403&userName=" + RequestController::escape(game.me().name()) + "&zoneId=12&appId=" + c.appId +
                      "&appVer=" + std::string{SystemUtil::applicationVersion} + '&' + c.ids + "&level=10&suplevel=0&imei=d%201");
        game.webRequests.answer("7");
        EXPECT_THAT(game.native.channel.calls, ElementsAre(HasSubstr(c.payment)));
    }
}

// White space is removed from the answer, even in the middle: " 70 1\n" becomes "701". Up to 52
// characters count as an order number; with 53 nothing is paid and the server gets one error
// report, without an alert. A blank answer or none at all shows the alert instead.
TEST(PayInterface, PaysOnlyForAnOrderNumber) {
    const std::string longest(52, '7');
    const struct {
        RequestController::Reply reply;
        std::string order, alert;
        std::size_t errorReports;
    } cases[]{{" 70 1\n", "701", "", 0},
              {longest, longest, "", 0},
              {longest + '7', "", "", 1},
              {" \n", "", "订单号错误,请重新发起!", 0},
              {std::nullopt, "", "订单号错误,请重新发起!", 0}};
    for (const auto& c : cases) {
        Till game;
        game.order(6, c.reply);
        std::vector<std::string> payments;
        if (!c.order.empty())
            payments = {R"(pay(600,"元宝",1,"{"userId":"sample_1@3","order":")" + c.order +
                        R"(","zoneId":"12","notifyUrl":"https://pay.test/callback/quillon_tessaly/pay.php"}",)"
                        R"("https://pay.test/pay.php"))"};
        // Compares the complete list, so a refused order number must leave the channel without a
        // single call.
        EXPECT_EQ(game.native.channel.calls, payments);
        EXPECT_EQ(game.alert(), c.alert);
        EXPECT_EQ(game.server.sent<stClientErrorMsg>().size(), c.errorReports);
        // The lock outlasts the answer, whether it was good or bad. This second order is ignored,
        // and the same call goes through once 500ms have passed.
        game.payment.pay({.rmb = 30});
        EXPECT_THAT(game.webRequests.asked, IsEmpty());
        game.pass(500ms);
        game.payment.pay({.rmb = 30});
        EXPECT_EQ(game.webRequests.asked.size(), 1u);
    }
}

// `init` runs whenever the top-up dialog is created, so the second call here must not ask the shop
// again. Android must not ask at all.
TEST(PayInterface, AsksAnIPhonesShopOnceForWhatThePackageLists) {
    for (const Platform::System system : {Platform::ios, Platform::android}) {
        Till game{system};
        TemporaryFolder package;
        // The space after the comma and the line end must not get into the product names.
        std::ofstream{package.path / "items.info"} << "ingots6, ingots30\r\n";
        // Has to come before `init`, which reads the list from the package folder.
        game.client.put(std::make_unique<Files>(package.path, game.data.path));
        game.payment.init();
        game.payment.init();
        std::vector<std::string> asked;
        if (system == Platform::ios) asked = {R"(IAP_getProductInformation(["ingots6","ingots30"]))"};
        EXPECT_EQ(game.take(game.native.device, "IAP_"), asked);
    }
}

// The request ends together with the role. A late answer is dropped, so an order begun by one
// account isn't paid after a change to another.
TEST(PayInterface, AnAnswerCannotHaveTheNextAccountPay) {
    Till game;
    game.payment.pay({.rmb = 6});
    game.client.end(Lifetime::role);
    game.webRequests.answer("7");
    EXPECT_THAT(game.native.channel.calls, IsEmpty());
}

// Of the orders "a" and "b", the channel's success message finishes "b", the newest. The second
// message finds it finished and must not fall back to "a". Android names the order by its id,
// while iOS repeats the whole record of its start.
TEST(PayInterface, TheChannelsWordFinishesTheNewestOrderOnce) {
    // 30 yuan buy 3000 ingots, at 100 for each yuan. The text stops before the time's value, so
    // the comparison doesn't depend on the clock.
    const std::string record = R"({"orderId":"b","userId":"sample_1@3","paymentType":"SDKPAY","currencyType":"CNY","money":"30",)"
                               R"("virtualmoney":"3000","productName":"元宝","productCount":"3000","roleLevel":"10","time":)";
    for (const auto& [system, finished] :
         {std::pair{Platform::android, std::string{R"("payfinish","b")"}}, {Platform::ios, record}}) {
        Till game{system};
        for (const char* id : {"a", "b"}) {
            game.order(30, id);
            game.pass(500ms);
        }
        EXPECT_THAT(game.take(game.native.device, R"(dataStatitics("paystart")").back(), HasSubstr(record));
        for (int i = 0; i < 2; ++i) game.tell("onPay", R"({"code": 1})");
        EXPECT_THAT(game.take(game.native.device, R"(dataStatitics("payfinish")"), ElementsAre(HasSubstr(finished)));
    }
}

// The orders are worth 3000, 600 and 3000 ingots. A gain of 700 fits none of them; 3000 finishes
// "c", the newer of the two that fit; 600 then finishes "b", although it is not the newest.
TEST(PayInterface, IngotsFinishTheOrderThatTheyMatchOnce) {
    Till game;
    // The first value counts as the balance and not as a gain. Without this line the first gain
    // below would be taken for it.
    game.me().m_dwMoney = 600; // the balance at the login
    for (const auto& [yuan, id] : {std::pair{30, "a"}, {6, "b"}, {30, "c"}}) {
        game.order(yuan, id);
        game.pass(500ms);
    }
    // Raises the balance and returns the finish reports caused by this alone, as the earlier calls
    // are cleared first.
    const auto finishedBy = [&](u32 ingots) {
        game.native.device.calls.clear();
        game.me().m_dwMoney = game.me().m_dwMoney + ingots;
        return game.take(game.native.device, R"(dataStatitics("payfinish")");
    };
    EXPECT_THAT(finishedBy(700), IsEmpty());
    EXPECT_THAT(finishedBy(3000), ElementsAre(R"(dataStatitics("payfinish","c"))"));
    game.tell("onPay", R"({"code": 1})"); // for the order that is finished already
    EXPECT_THAT(game.take(game.native.device, R"(dataStatitics("payfinish")"), IsEmpty());
    EXPECT_THAT(finishedBy(600), ElementsAre(R"(dataStatitics("payfinish","b"))"));
    // "a" was never reported as finished, but after five minutes a gain of its amount no longer
    // counts for it.
    game.clock.pass(5min);
    EXPECT_THAT(finishedBy(3000), IsEmpty());
}

// The balance arrives before the map, when a listener created on map entry would miss it and take
// the first top-up for the balance. The value 0 is tried too: being told 0 must count as being
// told, so that the rise to 600 finishes the order.
TEST(PayInterface, TheFirstTopUpCountsFromTheBalanceToldBeforeTheMap) {
    for (const u32 balance : {0, 70}) {
        Scope beforeTheMap;
        const auto tell = [&] {
            beforeTheMap.end(); // `admitted` is emitted again when the player enters the map
            TestPhone::me().m_dwMoney = balance;
        };
        // The listener has to be attached during the construction, since the login is over when
        // the constructor returns.
        TestPhone game{Platform::android, "sample", "a.game", [&] { beforeTheMap.listen(Session::getme().admitted, tell); }};
        EXPECT_THAT(game.take(game.native.device, R"(dataStatitics("roleData")").front(),
                    HasSubstr(formatText(R"("balance":%d,)", balance)));
        WebServices::getme().pay = "https://pay.test/";
        PayInterface::getme().pay({.rmb = 6});
        game.webRequests.answer("a");
        game.me().m_dwMoney = balance + 600;
        EXPECT_THAT(game.take(game.native.device, R"(dataStatitics("payfinish")"), ElementsAre(HasSubstr("\"a\"")));
    }
}

// With a service address the refusal comes after the order number; with an empty address it comes
// at once, without a request to answer.
TEST(PayInterface, ADesktopSaysThatItCannotPay) {
    Till game{Platform::desktop};
    for (const char* service : {"https://pay.test/", ""}) {
        WebServices::getme().pay = service;
        game.payment.pay({.rmb = 6});
        if (*service) game.webRequests.answer("7");
        EXPECT_THAT(game.alert(), HasSubstr("无法充值"));
        // Closes the dialog, so the next round can't pass on the alert of this one.
        alertdialogmanager::getme().ok();
        game.pass(500ms);
    }
    EXPECT_THAT(game.native.channel.calls, IsEmpty());
}

// Brackets and spaces are stripped from the token. If the server wants none, the token is empty or
// the phone runs Android, no request may be made.
TEST(PushNotifications, SendTheTokenOfAnIPhoneThatTheServerWants) {
    const struct {
        Platform::System system;
        bool isWanted;
        std::string token, sent;
    } cases[]{{Platform::ios, true, "<01 ab  cd>", "01abcd"},
              {Platform::ios, false, "<01>", ""},
              {Platform::ios, true, "", ""},
              {Platform::android, true, "<01>", ""}};
    for (const auto& c : cases) {
        TestPhone game{c.system};
        WebServices::getme().push = "https://push.test/";
        game.native.device.answers["getDeviceToken"] = '"' + c.token + '"';
        PushNotifications::getme().isOpenPush = c.isWanted;
        // Forgets the requests made during the login, so the count below covers the token alone.
        game.webRequests.asked.clear();
        PushNotifications::getme().sendTokenToGame();
        ASSERT_EQ(game.webRequests.asked.size(), c.sent.empty() ? 0u : 1u);
        if (c.sent.empty()) continue;
        EXPECT_EQ(game.webRequests.asked[0].url, "https://push.test/addtoken.php");
        // The id is 2^32 + 7, too big for 32 bits, so this also shows that it is sent whole. It
        // travels as a text.
        EXPECT_EQ(Base64::decode(game.webRequests.asked[0].params), R"({"account":"sample_1","onlyid":"4294967303","name":")" +
                                                                        game.me().name() + R"(","token":")" + c.sent + "\"}");
    }
}

// The login, the token and the order each reach their page on a real connection, and the order
// number in the server's answer comes back to the channel.
TEST(WebServices, HearOfThePhoneOverTLS) {
    WebServer web;
    TestPhone game{Platform::ios};
    // Keeps the requests to the local server away from a proxy set in the environment.
    setenv("no_proxy", "127.0.0.1", 1);
    // Replaces the recorded requests with a controller that is given the test server's
    // certificate. It must be in place before the login below sends anything.
    game.client.put(RequestController::open(WebServer::certificate()));
    WebServices::getme().moveTo(web.url());
    game.native.device.answers["getDeviceToken"] = R"("<01>")";
    game.native.channel.calls.clear();

    game.tell("onLogin", game.goodLogin);
    PushNotifications::getme().isOpenPush = true;
    PushNotifications::getme().sendTokenToGame();
    PayInterface::getme().pay({.rmb = 6});
    // Answers arrive while frames run, so the loop drives them until all three pages were asked
    // for and the channel was called. After 5000 rounds it gives up, and the expectations fail
    // instead of the test hanging.
    for (int i = 0; i < 5000 && (web.heard().size() < 3 || game.native.channel.calls.empty()); ++i) {
        game.frame();
        std::this_thread::sleep_for(1ms);
    }
    std::vector<std::string> pages;
    for (const WebServer::Request& request : web.heard()) pages.push_back(request.page);
    // The requests run side by side, so their order isn't fixed.
    EXPECT_THAT(pages, testing::UnorderedElementsAre("idfa.php", "addtoken.php", "InitOrder.php"));
    EXPECT_THAT(game.native.channel.calls, ElementsAre(HasSubstr(R"("order":"1001")")));
}
