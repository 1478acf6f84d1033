#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The gift for installing the game from its download page.
class DownLoadPackDialog final : public Q8Dialog {
public:
    DownLoadPackDialog();

private:
    void ask();
    void fill(const Json&);
    void download() const;

    RewardRow gifts{get<Q8Panel>(3), {.limit = 4}};
    FirstAnswer told{get<Q8Button>(4)};
    std::string website;
};

}
