/*
 * Measures how long it takes to build a dialog from a generated layout of 200 controls, next to
 * parsing the same JSON alone. Since building includes the parsing, the second figure shows how
 * much of the first is due to it.
 */
#include "bench.h"
#include "engine/component/TestScreen.h"

namespace {

// A layout with as many controls as a large dialog: twenty panels, each with nine controls of the common kinds.
std::string largeLayout() {
    constexpr std::string_view kinds[] = {
        R"("type": "label", "title": "攻击力：%d", "fontsize": 20, "titlecolor": "0xF0E6C8", "labeltextloc": 2)",
        R"("type": "button", "bgimageurl": "small1", "bgimageidx": "1,11,21,31", "title": "领取", "fontsize": 20, "titlecolor": "0xFFF6DC")",
        R"("type": "imagebox", "bgimageurl": "cell", "bgimageidx": "2")"};
    std::string json =
        R"({"dialog": {"rect": "0,0,1180,680", "bgimageurl": "dialog_scale9", "bgimageidx": "#60,60,72,72", "controls": [)";
    for (int i = 0; i < 200; ++i) {
        // For i = 13 this writes id 14 at "330,30,120,40", then parent 11 and the second kind, a
        // button. Ids start at 1, because a parent id of 0 means the frame.
        json += formatText(R"(%s{"id": %d, "rect": "%d,%d,120,40", )", i ? "," : "", i + 1, i % 10 * 110, i / 10 * 30);
        json += i % 10 == 0 ? R"("type": "panel", "bgimageurl": "inset_scale9", "bgimageidx": "#12,12,24,24"})"
                            : formatText(R"("parentid": %d, %s})", i / 10 * 10 + 1, kinds[i % 3]);
    }
    return json + "]}}";
}

void layout() {
    TestScreen screen;
    const std::string json = largeLayout();
    const Atlases loaded{""};
    const Medians times = inTurns(
        301, [&] { Q8Dialog{std::make_shared<const Layout>("large", json)}; }, [&] { Json::parse(json); });
    figure("layout", times.ours, "ms", times.other, "parsing its JSON");
}

const Bench layoutBench{"layout", layout};

}
