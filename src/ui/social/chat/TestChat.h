/*
 * Puts a test client into the game and offers short ways to receive, write and read chat lines.
 * Tests call hear for a line from the server and say for one typed by the player, then compare
 * windowLines, stripLines or said with the texts they expect.
 */
#pragma once

#include "app/TestClient.h"
#include "game/creatures/MainPlayer.h"
#include "game/sdk/TestVoice.h"
#include "ui/social/chat/chatDialog.h"

namespace social {

// The client in the game, by default with a voice service.
class TestChat : public TestClient {
public:
    using Texts = std::vector<std::string>;
    enum Control { allLines = 10, worldLines = 17, privateLines = 46, input = 30, send = 3, nameMenu = 35, privateTarget = 44 };
    // The ids run on from 70, so the order matters.
    enum TabButton { allTab = 70, nearbyTab, worldTab, guildTab, teamTab, privateTab };
    static constexpr int stripList = 411;

    // The platform is set before the client enters the game, and the voice login comes after that.
    // Calls and requests made on the way are dropped, so a test sees only its own.
    explicit TestChat(bool hasVoice = true) : TestClient(PROG_SELCHAR) {
        subject = "chatDialog";
        if (hasVoice) native.platform.system = Platform::android;
        goOnTo(PROG_GAME);
        if (hasVoice) voice.logIn();
        voice.calls();
        server.forget();
    }

    static std::string ownName() { return MainPlayer::getme().name(); }

    void openWindow(const Wish& wish = {}) {
        openDialog("chatDialog", wish);
        pass(500ms);
    }
    void hear(const ChatMessageEnDecoder& line) {
        server.push(line);
        pass(150ms);
    }
    void hear(Channel channel, std::string_view sender, std::string words) {
        hear({.btChatType = channel, .szName = sender, .szChatMsg = std::move(words)});
    }
    // The words go through the window's own checks, so a refused line doesn't turn up in said().
    void say(const std::string& words) {
        control<Q8Edit>(input).setText(words);
        tap(send);
    }
    // "channel>target:words" of each line that was sent since the last call.
    Texts said() {
        Texts all;
        for (const auto& line : server.sent<ChatMessageEnDecoder>())
            all.push_back(formatText("%d>%s:%s", int{line.btChatType}, line.szTargetName, line.szChatMsg));
        server.forget();
        return all;
    }

    static std::vector<Row*> rowsOf(Q8ListBox& list) {
        std::vector<Row*> rows;
        // The cast gives null for a child that isn't a Row, so linesOf needs a list that holds
        // only rows.
        for (DisplayObject* child : list.getContents().children()) rows.push_back(dynamic_cast<Row*>(child));
        return rows;
    }
    static Texts linesOf(Q8ListBox& list, int label) {
        Texts lines;
        for (Row* row : rowsOf(list)) lines.push_back(row->get<Q8Label>(label).caption().shownText());
        return lines;
    }
    Texts windowLines(int list = allLines) { return linesOf(control<Q8ListBox>(list), 21); }
    static Texts stripLines() { return linesOf(control<Q8ListBox>("control", stripList), 414); }
    // The list must have at least one row. The point lies near the row's left edge.
    void tapLastLine(int list = allLines) { tap(rowsOf(control<Q8ListBox>(list)).back()->toGlobal({30, 16})); }

    const TestVoice voice{native.voice};
};

}
