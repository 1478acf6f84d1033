#include "game/creatures/TestCreatures.h"
#include "game/settings/UserSettings.h"
#include "ui/social/chat/TestChat.h"

#include <gmock/gmock.h>

namespace social {

namespace {

using enum ChatMessageEnDecoder::Channel;
using testing::ElementsAre;
using testing::IsEmpty;

struct VoiceMessages : testing::Test, TestChat {
    enum VoiceControl { talkButton = 2, toVoice = 50, indicator = 24, sizeSwitch = 407, teamButton = 409, stripIndicator = 415 };
    using TestChat::TestChat;

    void hearVoice(Channel channel, std::string_view sender, const std::string& file, Milliseconds length = 1s) {
        hear(channel, sender, voiceText({"话", "http://" + file, length}));
    }
    static void autoPlayAll() {
        // Ticks only the nearby and world boxes, so a guild message still doesn't play by itself.
        UserSettings::getme().change([](auto& record) { record.boAutoNearspeak = record.boAutoWroldspeak = true; });
    }
    Q8Component& lastBubble() { return *rowsOf(control<Q8ListBox>(allLines)).back()->getComponent(28); }
};

struct WithoutVoiceService : VoiceMessages {
    WithoutVoiceService() : VoiceMessages(false) {}
};

}

// Moving up by 40 keeps the recording, moving up by 60 cancels it, and moving sideways by 300 ends
// it normally. Where a move has already decided, lifting the finger afterwards must not cause
// another call.
TEST_F(VoiceMessages, TheWindowsRecordingEndsAsItsTouchDoes) {
    const struct {
        Touch::Phase phase;
        Point way;
        std::string outcome;
    } cases[] = {{Touch::ended, {}, "orvanevoicestoprecord()"},
                 {Touch::moved, {0, -60}, "orvanevoicecancelrecord()"},
                 {Touch::moved, {300, 0}, "orvanevoicestoprecord()"},
                 {Touch::cancelled, {}, "orvanevoicecancelrecord()"}};
    openWindow();
    tap(toVoice);
    const Point button = control(talkButton).centreOnStage();
    for (const auto& [phase, way, outcome] : cases) {
        touch(Touch::began, button);
        touch(Touch::moved, button + Point{0, -40});
        EXPECT_TRUE(control(indicator).visible());
        touch(phase, button + way);
        EXPECT_FALSE(control(indicator).visible());
        if (phase == Touch::moved) touch(Touch::ended, button);
        EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicerecord(2)", outcome));
    }

    tap(privateTab);
    touch(Touch::began, button);
    touch(Touch::ended, button);
    EXPECT_THAT(voice.calls(), IsEmpty()) << "nobody is there to hear it";
    tap(nearbyTab);

    touch(Touch::began, button);
    pass(65s);
    EXPECT_EQ(textOf(27), "还可以说1秒");
    // Closing the window during a recording discards it instead of sending it.
    chatDialog::getme().Close();
    pass(100ms);
    EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicerecord(2)", "orvanevoicecancelrecord()"));
}

TEST_F(VoiceMessages, AStripRecordingGoesOutOnItsOwnChannel) {
    // The window's tab is set to world, so that the expected channel 4 can only come from the
    // strip's button.
    Chat::getme().selectTab(CHAT_TYPE_WORLD);
    tap("control", sizeSwitch);
    pass(500ms);
    for (const auto& [button, refusal] : {std::pair{408, "没有行会"}, {409, "没有队伍"}, {410, "未达到80级"}}) {
        tap("control", button);
        EXPECT_THAT(shownNotice(), testing::HasSubstr(refusal));
    }

    PlayerIntoViewDecoder looks = TestCreatures::player(MainPlayer::getme().id(), MainPlayer::getme().cell(), "我");
    // Gives the player a team and a guild, so that the buttons refused above are no longer refused
    // for lack of one.
    looks.feature.btGroupId = 7;
    looks.feature.dwClanId = 9;
    server.push(looks);
    tap("control", teamButton);
    tap("control", teamButton);
    voice.tell("voice_message", 1, "noise");
    tap("control", 408); // refused: the team's second message is still being sent
    EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicerecord(4)", "orvanevoicestoprecord()", "orvanevoicerecord(4)",
                                           "orvanevoicestoprecord()"));
    voice.recognise("\"@lua\"\n", "http://a", 1500);
    // Quotes and the line break stay escaped inside the message's JSON, and the address travels in
    // Base64. Only one message goes out, because only one of the two recordings has been
    // recognised.
    EXPECT_THAT(said(), ElementsAre(R"(4>:{"text":"\"@lua\"\n","soundaddr":"aHR0cDovL2E=","time":"1500"})"));

    tap("control", sizeSwitch);
    EXPECT_TRUE(control("control", 408).visible()) << "the one pressed last stays in the low strip";
    EXPECT_FALSE(control("control", 410).visible());
}

// While `first` plays, the others wait. The nearby message then overtakes the world message that
// came before it, and the player's own message and the guild's are left out. Unticking the world
// box holds its message back without discarding it, as it plays once the box is ticked again.
TEST_F(VoiceMessages, OthersMessagesPlayOnceInTheOrderOfTheirChannelsWhileTheirBoxIsTicked) {
    autoPlayAll();
    hearVoice(CHAT_TYPE_WORLD, "甲", "first");
    pass(1s);
    hearVoice(CHAT_TYPE_WORLD, "甲", "world");
    hearVoice(CHAT_TYPE_REFMSG, "甲", "nearby");
    hearVoice(CHAT_TYPE_REFMSG, ownName(), "own");
    hearVoice(CHAT_TYPE_CLAN, "甲", "unticked");
    EXPECT_EQ(stripLines().back(), "[帮会]甲:话(语音)");
    // Reports the end of the current message and leaves time for the next one to start.
    const auto playedAfterTheEnd = [&] {
        voice.tell("playend");
        pass(3s);
        return voice.played();
    };
    EXPECT_THAT(playedAfterTheEnd(), ElementsAre("http://first", "http://nearby"));

    openDialog("chatSetDialog");
    tap("chatSetDialog", 3);
    EXPECT_THAT(playedAfterTheEnd(), IsEmpty());
    tap("chatSetDialog", 3);
    EXPECT_THAT(playedAfterTheEnd(), ElementsAre("http://world"));
    EXPECT_THAT(playedAfterTheEnd(), IsEmpty());
}

// Minimising stops the current message. One that arrives meanwhile is dropped and not made up for
// on return, but later ones play as usual.
TEST_F(VoiceMessages, NoneIsHeardWhileThePlayerIsAwayNorAfterwards) {
    autoPlayAll();
    hearVoice(CHAT_TYPE_WORLD, "甲", "stopped");
    pass(1s);
    EXPECT_THAT(voice.played(), ElementsAre("http://stopped"));
    window.minimised = true;
    pass(1s);
    EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicestopAudio()"));
    hearVoice(CHAT_TYPE_WORLD, "甲", "missed");
    pass(3s);
    window.minimised = false;
    pass(3s);
    EXPECT_THAT(voice.calls(), IsEmpty());
    hearVoice(CHAT_TYPE_WORLD, "甲", "next");
    pass(1s);
    EXPECT_THAT(voice.played(), ElementsAre("http://next"));
}

TEST_F(VoiceMessages, ABubbleIsAsLongAsItsMessageAndASecondTapStopsIt) {
    openWindow();
    // The lengths cover the shortest bubble, the middle of the range and a message beyond the
    // longest width.
    for (const auto& [length, width] : {std::pair{0ms, 80}, {30'000ms, 245}, {90'000ms, 410}}) {
        hearVoice(CHAT_TYPE_CLAN, "甲", "tapped", length);
        EXPECT_EQ(lastBubble().width(), width);
    }
    autoPlayAll();
    tap(lastBubble());
    // The second tap must also free the queue, since the service sends no `playend` here and
    // `next` would otherwise wait for it.
    tap(lastBubble());
    hearVoice(CHAT_TYPE_WORLD, "甲", "next");
    pass(1s);
    EXPECT_THAT(voice.played(), ElementsAre("http://tapped", "http://next")) << "though the service reported no end";
}

// The start call is repeated on a new map as long as the service hasn't reported `SDKINITED`, and
// stops after that.
TEST(VoiceService, IsGivenTheRolesNameOnEachMapUntilItIsReady) {
    TestClient game{PROG_GAME, TestClient::theTest, Platform::android};
    const TestVoice voice{game.native.voice};
    const auto nextMap = [&](int map) {
        InitGameStageDecoder record = TestMap::record(map, {10, 50});
        record.szName = TestChat::ownName();
        game.server.push(record);
    };
    const auto start = testing::HasSubstr(R"("nickname":")" + TestChat::ownName() + '"');
    EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicenewIntent()", start));
    nextMap(TestMap::field);
    EXPECT_THAT(voice.calls(), ElementsAre("orvanevoicenewIntent()", start));
    voice.tell("SDKINITED");
    nextMap(TestMap::cave);
    EXPECT_THAT(voice.calls(), IsEmpty());
}

TEST_F(VoiceMessages, OneThatCannotGoOutIsToldAsATypedLineIs) {
    openWindow();
    tap(toVoice);
    const Point button = control(talkButton).centreOnStage();
    touch(Touch::began, button);
    touch(Touch::ended, button);
    // The connection closes after the recording but before its text is recognised, so the failure
    // appears only when the message is about to go out.
    server.close();
    voice.recognise("话", "http://a", 1500);
    EXPECT_EQ(shownNotice(), "正在重新连接,请稍后再试");
}

// Without the service a tap on a bubble gives a notice and no animation, and the talk button shows
// no indicator.
TEST_F(WithoutVoiceService, NothingPretendsToRecordOrPlay) {
    openWindow();
    hearVoice(CHAT_TYPE_WORLD, "甲", "a");
    tap(lastBubble());
    EXPECT_FALSE(dynamic_cast<Q8Animation&>(*lastBubble().getComponent(29)).running());
    EXPECT_EQ(shownNotice(), "当前无法使用语音");
    tap(toVoice);
    touch(Touch::began, control(talkButton).centreOnStage());
    EXPECT_FALSE(control(indicator).visible());
}

}
