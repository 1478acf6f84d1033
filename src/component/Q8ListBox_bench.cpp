/*
 * Times a list box of 1000 rows with eight controls each: filling it, scrolling it by touch, and
 * the memory allocations while it scrolls. The layout is put together as text, and one screen,
 * dialog and list serve all the measurements. Their order matters, because the scrolling needs the
 * rows that the second fill leaves behind.
 */
#include "allocations.h"
#include "bench.h"
#include "component/Q8ListBox.h"
#include "component/Rows.h"
#include "component/TestScreen.h"

namespace {

// Id 1 is the list, 2 the row's panel, and 3 to 10 are the controls within the row.
std::string listOfEightControlsARow() {
    std::string controls = R"({"id": 1, "type": "listbox", "rect": "100,100,900,600"},
        {"id": 2, "type": "panel", "rect": "0,0,900,60", "parentid": 1, "bgimageurl": "row_scale9", "bgimageidx": "#12,12,24,24"})";
    const char* kinds[] = {R"("type": "label", "fontsize": 20, "title": "名字")",
                           R"("type": "panel", "bgimageurl": "star", "bgimageidx": "1")",
                           R"("type": "label", "fontsize": 20, "title": "12345")",
                           R"("type": "button", "bgimageurl": "an1", "bgimageidx": "1,21", "title": "购买")"};
    // The four kinds take turns. The last control, i = 7, gets id 10 and spans 770 to 870 of the
    // row's 900 points.
    for (int i = 0; i < 8; ++i)
        controls += formatText(R"(, {"id": %d, "parentid": 2, "rect": "%d,10,100,40", %s})", 3 + i, i * 110, kinds[i % 4]);
    return controls;
}

// In milliseconds. Scrolling is timed once every row on the way has been in view: a text is laid out when it is first seen.
void measureRows() {
    TestScreen screen;
    Q8Dialog dialog{TestScreen::layout(listOfEightControlsARow())};
    Q8ListBox& list = dialog.get<Q8ListBox>(1);
    Rows<> rows{list, dialog.get<Q8Panel>(2)};
    dialog.show();
    const auto fill = [&] {
        for (int i = 0; i < 1000; ++i) rows.add().get<Q8Label>(3).setText(std::to_string(i));
        list.refresh();
    };
    // Clears the rows between two fills, so that each fill starts from an empty list.
    const auto empty = [&] { rows.clear(), screen.frame(); };
    figure("rows.fill", inTurns(9, fill, empty).ours);

    fill();
    screen.touch(Touch::began, {500, 500});
    float way = 0;
    // The finger's way grows in steps of 15 to 300 and then starts at 15 again, so the same rows
    // pass again and again.
    const auto scroll = [&] {
        way = way < 300 ? way + 15 : 15;
        screen.touch(Touch::moved, {500, 500 - way});
        screen.pass(TestScreen::frameTime);
    };
    figure("rows.scroll", inTurns(100, scroll, scroll).ours);
    figure("rows.scroll.allocations", double(allocationsOf(scroll)));

    // Each step is 60 points, the height of a row, so about one new row comes into view a step;
    // hence the division by 100.
    const auto onwards = [&] {
        for (int i = 0; i < 100; ++i) {
            list.scrollTo(list.offset() - Point{0, 60});
            screen.pass(TestScreen::frameTime);
        }
    };
    figure("rows.scroll.allocationsPerNewRow", double(allocationsOf(onwards)) / 100);
}

const Bench rowsOfAList{"rows", measureRows};

}
