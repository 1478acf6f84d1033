#include "bench.h"
#include "engine/display/StaticStandIns.h"
#include "game/combat/state/records.h"
#include "ui/hud/frame/TestHud.h"

namespace hud {
namespace {

using namespace skillIds;
constexpr int ringSkills[] = {SKILL_BOLT, SKILL_ICEBURST, SKILL_FIREWALL};
constexpr int framesARound = 50;

// A mage's HUD with a hero, a skill ring and two rows of icons. The world is hidden.
struct FullHud : TestHud {
    FullHud() {
        Stage::getme().gamemap.setVisible(false);
        become(enumCreature::JOB_WIZZARD, {std::begin(ringSkills), std::end(ringSkills)});
        for (int row = 0; row < 3; ++row) putOnRing(row, {combat::Slot::skill, ringSkills[row]});
        server.push(AvatarBaseAbilityDecoder{.dwLevel = 52, .i64NowExp = 300, .i64MaxExp = 90'000, .nNowHp = 600, .nNowMp = 300});
        server.push(AvatorAbilityDecoder{.ability = {.nMaxHP = 1000, .nMaxMP = 500}, .fightPower = 12'345});
        server.push(HeroInfoDecoder{.btHeroJob = enumCreature::JOB_TAOIST, .wHeroLvl = 45});
        std::string definitions = "192+0", list = "19";
        int id = 30;
        for (const char* picture :
             {"main_qifu", "main_meiribizuo", "main_top_hvd", "main_yrewardsBtn", "main_xinfuhuodong", "main_top_treature",
              "main_specialringBtn", "main_zhizuntequan", "main_jingcaihuodong", "main_yrewardsBtn3"}) {
            ++id;
            definitions += formatText("+%d=%d=%d=%s=x", id, 1 + id % 2, id, picture);
            list += '+' + toText(id);
        }
        code(definitions);
        code(list);
        code("202+31#1#0+32#1#0");
        for (const char* category : {"qifu", "fuli", "juese"}) hint(category, R"("1": {"st": 1})");
        code("11");
        pass(6s);
        isReady = true;
    }

    // Once the HUD is ready, a frame updates neither the connection nor the creatures.
    void frame() override {
        if (isReady) TestStage::frame();
        else TestHud::frame();
    }
    bool isReady = false;
};

// Compares the HUD's frames with frames that draw only static labels and pictures instead.
void measure(std::string_view name, FullHud& game, const std::function<void()>& round) {
    Stage& stage = Stage::getme();
    round();
    StaticStandIns standIns{stage, {&stage.UIRoot}, game.control(1).atlases().find("main_bag_1")};
    const auto [ours, other] = inTurns(
        201,
        [&] {
            standIns.show(false);
            round();
        },
        [&] {
            standIns.show(true);
            for (int frame = 0; frame < framesARound; ++frame) stage.draw();
        });
    figure(name, ours / framesARound, "ms a frame", other / framesARound, "static labels and pictures");
}

void hudAtRest() {
    FullHud game;
    measure("hud", game, [&] { game.pass(framesARound * TestDevice::frameTime); });
}

void hudInAFight() {
    FullHud game;
    BaseCreature& prey = game.wolf(7, game.off(9, 0));
    game.me().select(&prey);
    int turn = 0;
    measure("hud_fight", game, [&] {
        game.code("99+1+石魔在幽影洞出现了，请各位侠士速去讨伐");
        game.server.push(ExperienceUpDecoder{.i64Exp = 300 + turn, .dwAdd = 5});
        for (const int skill : ringSkills) game.server.push(AvatarMagicCold{skill, 0, 1000});
        for (int blow = 0; blow < 5; ++blow) {
            ++turn;
            game.me().HealthChange({200 + turn % 700, 1000, 100 + turn % 300, 500});
            prey.HealthChange({1 + turn % 4000, 4000, 0, 0});
            game.pass(framesARound / 5 * TestDevice::frameTime);
        }
    });
}

const Bench restBench{"hud", hudAtRest}, fightBench{"hud_fight", hudInAFight};

}
}
