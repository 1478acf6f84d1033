#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "ui/equipment/runes/runeCells.h"

namespace equipment {

// Counts the spare runes by group, and turns them into essence. A request names a group; the server picks the runes.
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
