#include "bench.h"
#include "engine/component/TestScreen.h"
#include "game/login/Session.h"
#include "game/script/LuaScript.h"

namespace {

class Ranking final : public Q8Dialog {
public:
    Ranking() : Q8Dialog(TestScreen::layout("")) { onCode(1, &Ranking::fill); }
    std::size_t rows = 0;

private:
    void fill(const Json& list) { rows += list.size(); }
};

// Measures the time from a command's text to the dialog's handler.
void commands() {
    constexpr int count = 10'000;
    std::string json = "[";
    for (int i = 1; json.size() < 2048; ++i)
        json += formatText(R"({"rank":%d,"name":"玩家%d","level":"%d"},)", i, i * 7919, i + 40);
    json.back() = ']';
    const std::string command = "opendialog`Ranking`1`" + json;

    const TestScreen screen;
    Session::getme().ClientMapchangeComplete = true;
    Q8UIManager::getme().add<Ranking>("Ranking");
    std::size_t rows = 0;
    const Medians times = inTurns(
        5,
        [&] {
            for (int i = 0; i < count; ++i) LuaScript::getme().script(command);
        },
        [&] {
            for (int i = 0; i < count; ++i) rows += Json::parse(json).size();
        });
    if (screen.client.find<Ranking>()->rows != rows) std::abort();
    figure("script", times.ours, "ms for 10,000", times.other, "parsing their JSON");
}

const Bench scriptBench{"script", commands};

}
