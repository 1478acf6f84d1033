/*
 * Puts a test client into a state in which the hero windows can open, and feeds it the way a
 * server would, by records and scripts. Tests derive from the class, call the helpers to change
 * the hero, and then read the controls or the sent requests.
 */
#pragma once

#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "ui/widgets/PaperDoll.h"

namespace hero {

// The player is a warrior of level 45, and his current hero is a taoist.
class TestHeroes : public items::TestItems {
public:
    static constexpr CreatureId heroId = 77;

    TestHeroes() {
        subject = "HeroDialog";
        me().setLevel(45);
        summary(3);
    }

    void summary(int job, int level = 45, int rebirths = 0) {
        server.push(HeroInfoDecoder{.btHeroJob = i8(job), .btHeroRlvl = i8(rebirths), .wHeroLvl = u16(level)});
    }
    // Index 0 stands for job 1. For example, {1, 0, 2} tells state 1 for job 1, state 0 for job 2
    // and state 2 for job 3.
    void states(std::array<int, 3> byJob, std::array<int, 3> seconds = {}) {
        std::string entries;
        for (std::size_t i = 0; i < byJob.size(); ++i)
            entries += formatText(R"(%s{"JOB": %d, "STATE": %d, "DJS": %d})", i > 0 ? "," : "", int(i + 1), byJob[i], seconds[i]);
        script("opendialog`HeroDialog`30`[" + entries + "]");
    }
    void bringHeroInSight() {
        auto record = TestCreatures::monster(heroId, me().cell() + MapCell{2, 0}, 0, "英雄");
        record.feature.common.btCretType = enumCreature::TYPE_HERO;
        record.feature.dwMasterTmpID = me().id();
        server.push(record);
    }

    // Opens a new window, after clearing the list of sent messages.
    void open(const Wish& wish = {}) {
        // The old window is closed and given time before the list is cleared, so messages sent on
        // closing are not counted.
        closeDialog("HeroDialog");
        pass(100ms);
        server.forget();
        openDialog("HeroDialog", wish);
        frame();
    }
    void press(int id) {
        tap(id);
        frame();
    }
    // Searches the controls recursively. If several dolls have looks, the last one found counts;
    // without any, the result is empty.
    static DollLooks looksIn(const Q8Component& holder) {
        DollLooks looks;
        holder.eachControl([&](Q8Component& child) {
            const auto* doll = dynamic_cast<PaperDoll*>(&child);
            if (const DollLooks found = doll ? doll->looks() : looksIn(child); found != DollLooks{}) looks = found;
        });
        return looks;
    }
};

}
