#pragma once

#include "engine/component/Q8ListBox.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace instances {

// The entry to one of a guild's instances.
class GuildEntry : public Q8Dialog {
protected:
    GuildEntry(const std::string& layoutName, std::string enterRequest);

private:
    void onHide() override { Close(); }
};

class GuildShouhu final : public GuildEntry {
public:
    GuildShouhu() : GuildEntry("hanghuishouhu", "HHSH_JinRu") {}
};

class GuildMiJing final : public GuildEntry {
public:
    GuildMiJing() : GuildEntry("hanghuimijing", "HHMJ_JinRu") {}
};

// The panel inside the guild's secret realm.
class GuildMiJingXinxi final : public Q8Dialog {
public:
    GuildMiJingXinxi();

private:
    void fill(const Json&);

    ScoreBoard board{get<Q8ListBox>(15), get<Q8Panel>(16), {.name = 17, .score = 18, .free = true}};
    FoldButton fold{get<Q8Button>(4), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    LeaveButton leave{get<Q8Button>(20), "HHMJ_TuiChu"};
};

}
