/*
 * Measures a list of 1,000 rows with eight controls each: the time to build it, the time of a
 * frame while a finger drags it, and the allocations made while it scrolls row by row to its end.
 */
#include "allocations.h"
#include "bench.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "engine/component/TestScreen.h"

namespace {

std::string listOfEightControlsARow() {
    // Control 2 lies in the list and serves as the row template. Controls 3 to 10 lie in it, two
    // of each kind.
    std::string controls = R"({"id": 1, "type": "listbox", "rect": "100,100,900,600"},
        {"id": 2, "type": "panel", "rect": "0,0,900,60", "parentid": 1, "bgimageurl": "row_scale9", "bgimageidx": "#12,12,24,24"})";
    const char* kinds[] = {R"("type": "label", "fontsize": 20, "title": "名字")",
                           R"("type": "panel", "bgimageurl": "star", "bgimageidx": "1")",
                           R"("type": "label", "fontsize": 20, "title": "12345")",
                           R"("type": "button", "bgimageurl": "an1", "bgimageidx": "1,21", "title": "购买")"};
    for (int i = 0; i < 8; ++i)
        controls += formatText(R"(, {"id": %d, "parentid": 2, "rect": "%d,10,100,40", %s})", 3 + i, i * 110, kinds[i % 4]);
    return controls;
}

void measureRows() {
    TestScreen screen;
    Q8Dialog dialog{TestScreen::layout(listOfEightControlsARow())};
    Q8ListBox& list = dialog.get<Q8ListBox>(1);
    Rows<> rows{list, dialog.get<Q8Panel>(2)};
    dialog.show();
    const auto fill = [&] {
        for (int i = 0; i < 1000; ++i) rows.add().get<Q8Label>(3).setText(std::to_string(i));
        // Has the rows placed within `fill` itself instead of in the next frame.
        list.refresh();
    };
    const auto empty = [&] {
        rows.clear();
        screen.frame();
    };
    figure("rows", inTurns(9, fill, empty).ours, "ms for 1,000");

    fill();
    // This finger is not lifted here, so every later `moved` continues the same drag.
    screen.touch(Touch::began, {500, 500});
    float way = 0;
    const auto scroll = [&] {
        // The way grows from 15 to 300 and then jumps back to 15, a cycle of 20 frames, which
        // keeps the finger between 485 and 200 and so within the list.
        way = way < 300 ? way + 15 : 15;
        screen.touch(Touch::moved, {500, 500 - way});
        screen.pass(TestScreen::frameTime);
    };
    figure("rows-scroll", inTurns(100, scroll, scroll).ours, "ms a frame");

    // Scrolls through fresh rows that were never drawn. The first call only fills the glyph atlas.
    const auto toTheEnd = [&] {
        for (int row = 0; row < 1000; ++row) {
            list.setchildnumberHeight(std::size_t(row));
            screen.pass(TestScreen::frameTime);
        }
    };
    toTheEnd();
    empty();
    fill();
    // The first frame with the new rows passes before the count begins, so its allocations are
    // left out.
    screen.frame();
    figure("rows-scroll-allocations", double(allocationsOf(toTheEnd)), "for 1,000 rows");
}

const Bench rowsOfAList{"rows", measureRows};

}
