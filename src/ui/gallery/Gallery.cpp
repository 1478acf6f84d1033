#include "ui/gallery/Gallery.h"

#include "engine/component/Amount.h"
#include "engine/component/Countdown.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8ComboBox.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8JoyStick.h"
#include "engine/component/Q8SliderBar.h"
#include "engine/component/Q8TreeBox.h"
#include "engine/component/Rows.h"
#include "engine/config/TimerFormat.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/skillIds.h"
#include "ui/widgets/MagicBox.h"
#include "ui/widgets/RewardRow.h"

namespace gallery {

namespace {

struct Ware {
    const char *icon, *name;
    int price;
};
constexpr Ware wares[] = {{"sword", "青锋剑", 1200},  {"staff", "紫檀法杖", 1500},    {"fan", "逍遥扇", 1350},
                          {"armour", "玄铁甲", 2400}, {"helmet", "虎头盔", 800},      {"boots", "踏云靴", 650},
                          {"ring", "碧玉戒指", 900},  {"necklace", "明珠项链", 1100}, {"shield", "磐石盾", 1700},
                          {"potion", "金创药", 30},   {"elixir", "凝神露", 40},       {"scroll", "回城卷", 100}};

// The icons' names have no index such as "_1". `Skin` explains the "#".
void showIcon(Q8Panel& panel, const std::string& icon) { panel.setBgImage("icon_" + icon, "#0,0,64,64"); }

class ButtonsPage final : public Page {
    static constexpr int classes[] = {36, 37, 38};

public:
    explicit ButtonsPage(Q8Dialog& frame) : Page(frame) {
        for (const int id : {20, 21, 22, 23}) get<Q8Button>(id).setSelected(true);
        get<Q8LabelButton>(24).setSelected(true);
        for (const int id : {25, 26, 27, 28, 29, 34, 35, 39}) get<Q8Component>(id).setEnabled(false);
        get<Q8Button>(30).showHintNum(1, Q8Component::TOP_RIGHT, {6, -6});
        get<Q8Button>(31).showHint(Q8Component::TOP_RIGHT, {6, -6});
        for (const int id : {33, 35, 37, 39}) get<Q8CheckBox>(id).setSelected(true);
        for (const int id : classes) get<Q8CheckBox>(id).onTap([this, id] { choose(id); });
    }

private:
    void choose(int chosen) {
        for (const int id : classes) get<Q8CheckBox>(id).setSelected(id == chosen);
    }
};

class TextsPage final : public Page {
    Q8Label& clock = get<Q8Label>(43);
    Amount enough{get<Q8Label>(41)}, lacking{get<Q8Label>(42)};
    Countdown left{*this};

public:
    explicit TextsPage(Q8Dialog& frame) : Page(frame) {
        get<Q8Label>(40).setText(gold("击败") + cyan("守山灵兽") + green("(0/1)"));
        enough.show(12, 10);
        lacking.show(3, 10);
        get<Q8Label>(44).wrap().setLeading(6);
        write(3600);
        left.start(3600, [this](int now) { write(now); });
    }

private:
    void write(int seconds) { clock.formatText(secondtofulltime(seconds)); }
};

class ValuesPage final : public Page {
    Q8Animation& once = get<Q8Animation>(58);
    Q8JoyStick& stick = get<Q8JoyStick>(60);
    Q8Label& way = get<Q8Label>(61);

public:
    explicit ValuesPage(Q8Dialog& frame) : Page(frame) {
        get<Q8ProgressBar>(50).setValue(860, 860);
        get<Q8ProgressBar>(51).setValue(210, 340);
        get<Q8ProgressBar>(52).setValue(0, 100);
        get<Q8ProgressBar>(53).setValue(12500, 48000);
        get<Q8SliderBar>(302).setEnabled(false);
        get<Q8SliderBar>(303).setRatioCallBack([this](double ratio) { get<Q8ProgressBar>(54).setRatio(1 - ratio); });
        get<Q8SliderBar>(303).setRatio(0.4);

        showIcon(get<Q8Panel>(62), "sword");
        showIcon(get<Q8Panel>(63), "chest");
        once.stop();
        get<Q8Panel>(57).onTap([this] { once.start(1); });
        get<Q8Animation>(59).setMaskPosition(0.5f);

        write();
        listen(stick.touched, [this](const Touch&) { write(); });
    }

private:
    void write() { way.formatText(stick.Direction(), stick.Step()); }
};

struct WareRow : Row {
    using Row::Row;
    void fill(const Ware& ware) {
        showIcon(get<Q8Panel>(72), ware.icon);
        get<Q8Label>(73).setText(ware.name);
        get<Q8Label>(74).formatText(ware.price);
        get<Q8Button>(75).onTap([this, &ware] { confirm("要购买" + cyan(ware.name) + "吗？", [this] { sellOut(); }); });
    }
    void sellOut() {
        get<Q8Button>(75).setText("已购买");
        get<Q8Button>(75).setEnabled(false);
    }
};

class ListsPage final : public Page {
    Rows<WareRow> rows{get<Q8ListBox>(70), get<Q8Panel>(71), {.pitch = {0, 80}}};
    Rows<> cells{get<Q8TouchSheet>(76), get<Q8Panel>(77), {.columns = std::size(wares), .pitch = {92, 0}}};

public:
    explicit ListsPage(Q8Dialog& frame) : Page(frame) {
        for (const Ware& ware : wares) {
            rows.add().fill(ware);
            Row& cell = cells.add();
            cell.setBgImage("cell", std::to_string(cells.size() % 5 + 1));
            showIcon(cell.get<Q8Panel>(78), ware.icon);
        }
        get<Q8Label>(80).wrap().setLeading(6);

        Q8TreeBox& tree = get<Q8TreeBox>(81);
        for (const auto& [kind, first] : {std::pair{"武器", 0}, {"防具", 3}, {"药品与卷轴", 9}}) {
            TreeNode& branch = tree.appendNode(nullptr, kind, kind);
            for (const Ware& ware : std::span{wares + first, 3}) tree.appendNode(&branch, ware.name, ware.icon);
        }
        tree.setSelectRectEffect(true);
        tree.selectItem(wares[1].name);
    }
};

class InputPage final : public Page {
public:
    explicit InputPage(Q8Dialog& frame) : Page(frame) {
        get<Q8Edit>(86).setPassword(true);
        get<Q8Edit>(87).setRestrict("0-9");
        get<Q8Edit>(88).setEditable(false);
        get<Q8ComboBox>(89).setSelectIndex(0);

        get<Q8Button>(90).onTap([this] { tell({.content = "背包已满，请整理后再来。"}); });
        get<Q8Button>(91).onTap(
            [this] { confirm("离开副本后将无法再次进入，确定要离开吗？", [this] { tell({.content = "已离开副本。"}); }); });
        get<Q8Button>(92).onTap([this] { tell({.time = 10, .timeTip = "后自动关闭"}); });
        get<Q8Button>(93).onTap([this] {
            for (const char* content : {"第一条消息", "第二条消息", "第三条消息"}) tell({.content = content});
        });
    }

private:
    void tell(Alert alert) { alertdialogmanager::setAlertDialog(*this, std::move(alert)); }
};

struct SkillRow : Row {
    using Row::Row;
    MagicBox icon{get<Q8Panel>(404)};

    void fill(const stMagicBase& skill, int level) {
        icon.setMagicId(skill.skillid);
        icon.setMagicLvl(level);
        get<Q8Label>(405).setText(skill.magicName);
    }
};

// Item cells with different marks, and a row of rewards.
class ItemSamples {
public:
    ItemSamples(Q8Panel& cellPanel, Q8Panel& rewardPanel)
        : panel(cellPanel), rewards(rewardPanel, {.pitch = {68, 0}, .scale = 60 / itembox::ITEM_WIDTH, .centred = true}) {
        using namespace items;
        constexpr int potion = 102, sword = 2004, staff = 2008, fan = 2009, helmet = 2010, heroArmour = 2014, legend = 2015;
        constexpr int rune = 2020, wing = 2030, goldBrick = 630;
        const std::vector<stNpProperty> runeExtras{{.ntNpFrom = RUNE_MAX_VALUENP}, {.ntNpFrom = RUNE_MAX_VALUENP + 1}};

        add({.dwBaseID = potion, .dwCount = 99, .btBinding = 1});
        add({.dwBaseID = GOLD_ID, .dwCount = 123'456});
        add({.dwBaseID = sword, .btBinding = 1, .Nonpareils = {{.ntNpFrom = fineCastSource}}}).checkStrongState();
        add({.dwBaseID = staff}).checkStrongState();
        add({.dwBaseID = helmet}).checkStrongState();
        add({.dwBaseID = fan}).showOwenerImg(itembox::Owner::player);
        add({.dwBaseID = heroArmour}).showOwenerImg(itembox::Owner::hero);
        add({.dwBaseID = legend}).showCompoundHint();
        add({.dwBaseID = wing, .dwLevel = 65});
        add({.dwBaseID = rune, .Nonpareils = runeExtras});
        itembox& wedge = add({.dwBaseID = rune});
        wedge.setType(TYPE_EQUIP);
        wedge.setEquipPos(EQUIP_RUNE_UP);
        wedge.setScale(0.66f); // a worn rune's picture is larger than a cell
        itembox& slot = add({});
        slot.ClearImage();
        slot.setEquipPos(EQUIP_NECKLACE);

        rewards.show(Rewards{
            {EXP_ID, 50'000}, {BINGGOLD_ID, 8000}, {LIJIN_ID, 20}, {TRANS_ITEM, 5, 1}, {IRON_MINE_ITEM_ID, 30}, {goldBrick}});
    }

private:
    itembox& add(const items::stItem& item) {
        constexpr float pitch = 87;
        itembox& cell = *cells.emplace_back(std::make_unique<itembox>(panel, items::TYPE_BAG));
        cell.setX(pitch * float(cells.size() - 1));
        cell.setitem(item);
        return cell;
    }

    Q8Panel& panel;
    std::vector<std::unique_ptr<itembox>> cells;
    RewardRow rewards;
};

// Some of the widgets in `ui/widgets`.
class WidgetsPage final : public Page {
    static constexpr int columns = 9, levelsShown = 3; // not learnt, level 1 and level 2
    Rows<SkillRow> skills{get<Q8Panel>(402), get<Q8Panel>(403), {.columns = columns, .pitch = {116, 118}}};
    ItemSamples itemCells{get<Q8Panel>(422), get<Q8Panel>(423)};

public:
    explicit WidgetsPage(Q8Dialog& frame) : Page(frame) {
        for (const stMagicBase& skill : mydb_gamecfg::getme().magic) {
            const int place = int(skills.size());
            if (skill.skilllvl == 1 && skill.skillid <= skillIds::SKILL_JOINTBLOW3 && place < 2 * columns)
                skills.add().fill(skill, (place + 1) % levelsShown);
        }
    }
};

}

Gallery::Gallery() : Q8Dialog("gallery") {
    UppertoTop(get<Q8Label>(2));
    pages.push_back(std::make_unique<ButtonsPage>(*this));
    pages.push_back(std::make_unique<TextsPage>(*this));
    pages.push_back(std::make_unique<ValuesPage>(*this));
    pages.push_back(std::make_unique<ListsPage>(*this));
    pages.push_back(std::make_unique<InputPage>(*this));
    pages.push_back(std::make_unique<WidgetsPage>(*this));
    get<Q8Tab>(1).setGate([this](int index) {
        const bool exists = index < std::ssize(pages);
        if (!exists) alertdialogmanager::setAlertDialog(*this, {.content = "标签页可以拒绝切换，比如等级不足的时候。"});
        return exists;
    });
}

}
