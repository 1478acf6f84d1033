#include "allocations.h"
#include "engine/network/TestNetwork.h"
#include "engine/network/records.h"
#include "engine/runtime/TestDevice.h"
#include "engine/runtime/compression.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Purpose = TcpSock::Purpose;

struct Echo {
    static constexpr MsgId value{1, 30};
    bool boAct;
};
struct Bare {
    static constexpr MsgId value{2, 9};
};
struct Blob {
    static constexpr MsgId value{200, 1};
    Rest<> bytes;
};
struct Word {
    static constexpr MsgId value{200, 2};
    RestText text;
};
struct WordAsNumber {
    static constexpr MsgId value = Word::value;
    u32 number;
};

template <class T> Bytes frameOf(const T& message) {
    FrameWriter writer;
    const auto frame = writer.frame(message);
    return {frame.begin(), frame.end()};
}
Bytes operator+(Bytes a, const Bytes& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
Bytes withNumber(Bytes frame, std::size_t at, i32 number) {
    std::memcpy(&frame[at], &number, sizeof number);
    return frame;
}
const std::string longWord(40, 'w');

struct Connection : testing::Test, TestDevice {
    TestNetwork server;
    TcpSock& connection = TcpSock::getme();
    MsgProc& messages = MsgProc::getme();
    std::vector<std::string> heard;
    Scope scope;

    Connection() {
        messages.on([this](const Word& word) { heard.push_back(word.text); });
        note(connection.opened, "opened"), note(connection.failed, "failed"), note(connection.lost, "lost");
    }
    void note(Signal<Purpose>& signal, std::string what) {
        scope.listen(signal, [=, this](Purpose purpose) { heard.push_back(what + ' ' + std::to_string(int(purpose))); });
    }
    void work() override { server.pump(); }
};
struct Connected : Connection {
    Connected() { server.open(), heard.clear(); }
};

TEST(Frames, ShortMessagesGoOutPlain) {
    EXPECT_EQ(frameOf(Echo{}), (Bytes{3, 0, 0, 0, 0, 0, 1, 0x1E, 0, 0, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(frameOf(Bare{}), (Bytes{2, 0, 0, 0, 0, 0, 2, 9}));
    EXPECT_EQ(frameOf(Blob{Bytes(24, 7)}), (Bytes{26, 0, 0, 0, 0, 0, 200, 1} + Bytes(24, 7)));
}

TEST(Frames, LongerOnesGoOutCompressed) {
    for (const u8 length : {33, 40}) {
        const Bytes fields(length - 8, 7), frame = frameOf(Blob{fields});
        const std::size_t stream = wire::decode<u32>(frame);
        ASSERT_EQ(frame.size(), (stream + 10 + 7) / 8 * 8);
        EXPECT_THAT(std::span{frame}.subspan(4, 6), ElementsAre(0, 0x80, length - 6, 0, 0, 0));
        EXPECT_EQ(inflate(std::span{frame}.subspan(10, stream), 100), (Bytes{200, 1} + fields));
        EXPECT_THAT(Bytes(frame.begin() + 10 + std::ptrdiff_t(stream), frame.end()), testing::Each(0));
    }
}

TEST_F(Connected, FramesComeTogetherOrInPieces) {
    Bytes marked = frameOf(Word{longWord});
    marked[5] = 1; // any value but 0 marks a compressed frame
    const Bytes stream = frameOf(Word{"a"}) + marked + frameOf(Word{"b"});
    for (const std::size_t piece : {stream.size(), std::size_t{5}, std::size_t{1}}) {
        for (wire::Reader from{std::span{stream}.first(stream.size() - 1)}; from.left() > 0;) server.pushBytes(from.take(piece));
        EXPECT_THAT(heard, ElementsAre("a", longWord));
        server.pushBytes(std::span{stream}.last(1));
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre("a", longWord, "b"));
    }
}

TEST_F(Connected, ADamagedFrameCostsItselfOrTheConnection) {
    const Bytes plain = frameOf(Word{"x"}), compressed = frameOf(Word{longWord});
    const i32 body = 2 + 40 + 1;
    const std::tuple<const char*, Bytes, const char*> cases[]{
        {"longer than announced", withNumber(compressed, 6, body - 1), "after"},
        {"shorter than announced", withNumber(compressed, 6, body + 1), "after"},
        {"announces gigabytes", withNumber(compressed, 6, -1), "after"},
        {"no zlib stream", withNumber(compressed, 10, 0), "after"},
        {"size 0", withNumber(plain, 0, 0), "lost 1"},
        {"size 1", withNumber(plain, 0, 1), "lost 1"},
        {"size -1", withNumber(plain, 0, -1), "lost 1"},
        {"size above the cap", withNumber(plain, 0, (1 << 20) + 1), "lost 1"},
        {"size near 2^31", withNumber(compressed, 0, 0x7FFFFFFC), "lost 1"},
    };
    for (const auto& [what, frame, outcome] : cases) {
        server.open(), heard.clear();
        server.pushBytes(frameOf(Word{"before"}) + frame + frameOf(Word{"after"}));
        pass(frameTime);
        EXPECT_THAT(heard, ElementsAre("before", outcome)) << what;
    }
}

TEST_F(Connected, HalfAFrameDoesNotReachTheNextConnection) {
    server.pushBytes(Bytes{9, 0, 0});
    server.open(Purpose::serverChange);
    server.push(Word{"new"});
    EXPECT_THAT(heard, ElementsAre("opened 2", "new"));
}

TEST_F(Connected, AFloodIsSpreadOverFrames) {
    int blobs = 0;
    messages.on([&](const Blob&) { ++blobs; });
    const Bytes largest = frameOf(Blob{Bytes(FrameCutter::largestBody - 2)});
    server.pushBytes(largest + largest + largest);
    EXPECT_EQ(blobs, 1);
    pass(2 * frameTime);
    EXPECT_EQ(blobs, 3);
}

TEST_F(Connection, AnAttemptEndsOnceAndWithItsPurpose) {
    connection.ConnectServer(Purpose::game, "game.test", 7000);
    EXPECT_FALSE(connection.send(Echo{}));
    server.refuse();
    connection.ConnectServer(Purpose::serverChange, "", 1);
    EXPECT_EQ(socket.host + ':' + std::to_string(socket.port), "game.test:7000");
    pass(TcpSock::connectLimit - frameTime);
    EXPECT_TRUE(connection.connecting());
    pass(1s);
    connection.ConnectServer(Purpose::login, "login.test");
    EXPECT_EQ(socket.port, 8001);
    server.accept();
    stClientErrorMsg::sendClientError("title", "too early");
    connection.openGate();
    stClientErrorMsg::sendClientError("title", "text");
    server.close();
    pass(20s);
    EXPECT_THAT(heard, ElementsAre("failed 1", "failed 2", "opened 0", "lost 0"));
    ASSERT_THAT(server.sentIds(), ElementsAre(stClientErrorMsg::value));
    EXPECT_EQ(server.sent<stClientErrorMsg>().at(0).str, "text");
    connection.ConnectServer(Purpose::game);
    server.accept();
    EXPECT_FALSE(connection.send(Echo{})) << "each connection has its gate closed at first";
}

TEST_F(Connection, NothingIsHeardOfAnAttemptThatWasClosed) {
    connection.ConnectServer(Purpose::game, "game.test");
    socket.accept(); // not seen by the client yet
    connection.close();
    pass(20s);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Connected, TheLastWordsComeBeforeTheLoss) {
    socket.arrive(frameOf(Word{"kicked"}));
    server.close();
    pass(frameTime);
    EXPECT_THAT(heard, ElementsAre("kicked", "lost 1"));
}

TEST_F(Connected, AServerThatSendsUsOnMayHangUp) {
    messages.on([&](const Bare&) {
        connection.ClearBuff();
        connection.ConnectServer(Purpose::serverChange, "other.test");
    });
    socket.arrive(frameOf(Bare{}) + frameOf(Word{"stale"}));
    server.close();
    server.accept();
    EXPECT_THAT(heard, ElementsAre("opened 2"));
}

TEST_F(Connected, AFrameHandlesMessagesFor50Milliseconds) {
    messages.on([&](const Word&) { clock.pass(30ms); });
    server.pushBytes(frameOf(Word{"a"}) + frameOf(Word{"b"}) + frameOf(Word{"c"}));
    EXPECT_THAT(heard, ElementsAre("a", "b"));
    server.push(Word{"d"});
    EXPECT_THAT(heard, ElementsAre("a", "b", "c", "d"));
}

TEST_F(Connected, AMessageIsHeardOnItsArrivalAndAgainInItsTurn) {
    messages.atOnce(scope, [&](Echo) { heard.push_back("arrives"); });
    messages.on([&](Echo) { heard.push_back("echo"); });
    server.pushBytes(frameOf(Word{"a"}) + frameOf(Echo{}));
    EXPECT_THAT(heard, ElementsAre("arrives", "a", "echo"));
    EXPECT_EQ(messages.counts().unknown, 0u);
}

TEST_F(Connected, AFailingHandlerTroublesNoOther) {
    messages.on([](const Word& word) {
        if (word.text == "a") throw std::runtime_error{"no"};
    });
    messages.on([&](const Word&) { heard.push_back("too"); });
    server.pushBytes(frameOf(Word{"a"}) + frameOf(Bare{}) + frameOf(Word{"b"}));
    EXPECT_THAT(heard, ElementsAre("a", "too", "b", "too"));
    EXPECT_EQ(messages.counts().failed, 1u);
    EXPECT_EQ(messages.counts().unknown, 1u);
}

TEST_F(Connected, AHandlerHasItsOwnRecordAndEndsWithItsOwner) {
    Scope owner;
    std::vector<u32> numbers;
    messages.on(owner, [&](const WordAsNumber& word) { numbers.push_back(word.number); });
    server.push(Word{"\1\2\3"});
    server.push(Word{"\4"});
    owner.end();
    server.push(Word{"c"});
    EXPECT_THAT(numbers, ElementsAre(0x030201, 4));
    EXPECT_EQ(heard.size(), 3u);
    EXPECT_GT(messages.counts().truncated, 0u);
}

TEST_F(Connected, WarmFramesAllocateNothing) {
    int count = 0;
    messages.on([&](const stClientErrorMsg&) { ++count, connection.send(Echo{}); });
    messages.on([&](const Blob&) { ++count; });
    const Bytes stream = frameOf(Blob{{1, 2, 3}}) + frameOf(stClientErrorMsg{"一个很长很长的标题", longWord});
    const auto round = [&] { server.forget(), server.pushBytes(stream); };
    round(), round(), round();
    EXPECT_EQ(allocationsOf(round), 0u);
    EXPECT_EQ(count, 8);
}

}
