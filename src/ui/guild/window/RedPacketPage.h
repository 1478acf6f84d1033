#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "game/guild/OwnGuild.h"

namespace guild {

// Hands out and grabs red packets, which are gifts of money to the members. The page is shown in place of the member list.
class RedPacketPage final : public Page {
public:
    explicit RedPacketPage(Q8Dialog& frame);

    void open();
    void close();
    bool isOpen() const { return panel.isOnScreen(); }

    Q8Button& opener = get<Q8Button>(254);
    Q8Button* const back = find<Q8Button>(790); // null if the layout has none

private:
    // A drop-down list: the packet's amount, or its number of shares.
    struct Choice {
        Q8Label& label;
        Point dropsAt;
        std::vector<std::string> values{};
        int position = 1; // the place of the chosen value in `values`, counted from 1

        void choose(int wanted);
    };
    struct guildHBinfocell : Row {
        explicit guildHBinfocell(const Q8Component& pattern);
        void setinfo(const RedPacketNews&);

        Q8Label& name = get<Q8Label>(204);
        Q8Label& action = get<Q8Label>(203);
        Q8Label& sum = get<Q8Label>(202);
    };

    static void hideIcon(); // the HUD's, because the page shows the news
    void wireChoice(Choice&, int box, std::string_view values);
    void toggleDropDown(Choice&);

    void askForState();
    void showState(const Fields<'&'>&);
    void showTime(int seconds);
    void showinfohbInfos();

    Q8Panel& panel = get<Q8Panel>(560);
    Choice amount{get<Q8Label>(181), {170, 74}}, shares{get<Q8Label>(180), {182, 124}};
    Q8Panel& dropDown = get<Q8Panel>(405);
    Rows<> options{get<Q8Panel>(408), get<Q8Panel>(406), {.at = {0, 0}, .pitch = {0, 42}}};

    Q8Label& openCount = get<Q8Label>(185);
    Q8Label& timeLeft = get<Q8Label>(187);
    Countdown HbDjs{*this};

    Q8ListBox& logBox = get<Q8ListBox>(200);
    Rows<guildHBinfocell> logRows{logBox, get<Q8Panel>(201), {.pitch = {0, 32}}};
};

}
