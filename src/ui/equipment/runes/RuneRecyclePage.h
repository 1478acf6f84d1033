#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "ui/equipment/runes/runeCells.h"

namespace equipment {

// Turns spare runes into essence. The player chooses a group, and the server chooses the runes.
class RuneRecyclePage final : public Page {
public:
    RuneRecyclePage(Q8Dialog&, RuneLists&);

private:
    void onShow() override;
    void draw();

    RuneLists& lists;
    Q8Label& yield = get<Q8Label>(90);
    EssenceIcon icon{yield};
    Redraw redraw{*this, [this] { draw(); }};
};

}
