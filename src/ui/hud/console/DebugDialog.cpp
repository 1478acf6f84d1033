/*
 * Wires the controls of the console to chat commands, server orders and local tools. Plain
 * commands and clock requests are rows of tables, and wireCommands gives each row's button a
 * handler that reads the inputs at the time of the tap. Currencies, moves and dialogs need more
 * than one input or step and have their own methods. Three NameSearch members help to find the ids
 * of items, maps and monsters.
 */
#include "ui/hud/console/DebugDialog.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/text.h"
#include "game/guide/guideManager.h"
#include "game/hud/GmTools.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace hud {

namespace {

enum ConsoleInput {
    itemIdInput = 6,
    levelInput = 20,
    mapIdInput = 28,
    xInput = 32,
    yInput = 33,
    amountInput = 43,
    questIdInput = 55,
    monsterIdInput = 61,
    dialogInput = 78,
    dayInput = 97,
    guideInput = 101
};

// A button that sends one chat line, unless its input is empty.
struct GmCommand {
    int button;
    std::string_view pattern;
    // An empty `input` stops the command, while an empty `countInput` stands for 1.
    int input = 0, countInput = 0; // 0: none
};
constexpr GmCommand gmCommands[] = {
    {21, "@level lvl=%s", levelInput},
    {12, "@clearitem"},
    {11, "@makeitem baseid=%s count=%s", itemIdInput, 7},
    {23, "@ms rate=%s", 22},
    {35, "@wd"},
    {56, "@ups"},
    {65, "@makemon id=%s count=%s", monsterIdInput, 64},
    {80, "!@dolua"},
    {52, "@dolua call=\"__a__zengjia_quest2(1,%s)\"", questIdInput},
    {53, "deleteQuest(1,%s)", questIdInput},
    {54, "@dolua call=\"qinallquest()\""},
    {99, "@clearcd"},
    {84, "@dolua call='GM_NextDay'"},
    {85, "@dolua call='GM_Change_Time(23:59:55)'"},
    {86, "@dolua call='GM_PreviousDay'"},
};

struct ClockRequest {
    int button, input;
    std::string_view name;
};
// These go out as named orders with the input's text as argument, not as chat lines.
constexpr ClockRequest clockRequests[] = {{87, 88, "GM_ChangeOpenDays"},
                                          {89, 90, "GM_Change_Time"},
                                          {96, dayInput, "GM_ChangeDate2OpenDays"},
                                          {95, 74, "GM_Change_Date"}};

struct CurrencyBox {
    int box, type;
};
// The order of the rows is the order in which giveCurrencies sends its lines.
constexpr CurrencyBox currencyBoxes[] = {{15, 0}, {16, 2}, {17, 4}, {18, 3}};

constexpr int inputsThatStartEmpty[] = {6, 7, 8, 20, 22, 42, 43, 44, 58, 61, 64, 74};

// The member pointers let one function read tables whose rows name their fields differently, such
// as sName and nID for maps.
template <class Row> std::vector<NameSearch::Entry> namesIn(const auto& table, std::string Row::*name, int Row::*id) {
    std::vector<NameSearch::Entry> entries;
    for (const Row& row : table) entries.push_back({row.*name, row.*id});
    return entries;
}

void rebootServerNow() {
    // Converted to seconds with a fraction: 1500 ms become 1.5. The time sent is the present
    // moment, hence no delay.
    const auto sinceEpoch = std::chrono::duration_cast<Milliseconds>(Clock::getme().date().time_since_epoch());
    sendChatMsg("@reboot time=" + toText(std::chrono::duration<double>{sinceEpoch}.count()));
}

void deleteCachedFiles() {
    Files::getme().data.remove("temp");
    Files::getme().installation.remove("temp");
}

}

DebugDialog::DebugDialog()
    : Q8Dialog("debugDialog"),
      items(*this, {8, 9, 10, itemIdInput}, namesIn(mydb_gamecfg::getme().item, &stItemBase::name, &stItemBase::id)),
      maps(*this, {44, 46, 45, mapIdInput},
           namesIn(mydb_gamecfg::getme().worldMap, &stWorldMapInfo::sName, &stWorldMapInfo::nID)),
      monsters(*this, {58, 59, 60, monsterIdInput},
               namesIn(mydb_gamecfg::getme().monster, &stMonsterInfo::name, &stMonsterInfo::monid)) {
    // Uses find and skips an id that the dialog does not have.
    for (const int id : inputsThatStartEmpty)
        if (Q8Edit* input = find<Q8Edit>(id)) input->setText("");
    for (const int id : {levelInput, dayInput}) get<Q8Edit>(id).setRestrict("0-9");
    for (const CurrencyBox& currency : currencyBoxes) get<Q8CheckBox>(currency.box).setSelected(true);
    wireCommands();
    wireClientTools();
}

void DebugDialog::wireCommands() {
    for (const GmCommand& command : gmCommands) {
        // Capturing the row by reference is sound because gmCommands lives as long as the program.
        // A copy of the loop's reference would not be needed for that.
        get<Q8Button>(command.button).onTap([this, &command] {
            if (command.input == 0) {
                sendChatMsg(std::string{command.pattern});
                return;
            }
            // The quest input keeps its spaces, since it may hold several arguments: "7, 1" ends
            // in quest2(1,7, 1). Other inputs lose theirs.
            const std::string value = command.input == questIdInput ? get<Q8Edit>(questIdInput).text() : typed(command.input);
            if (!value.empty())
                sendChatMsg(formatText(command.pattern, value, command.countInput ? countIn(command.countInput) : ""));
        });
    }
    for (const ClockRequest& clock : clockRequests) {
        // The text is sent as typed, spaces included, because a date or time may contain them.
        get<Q8Button>(clock.button).onTap([&clock, &input = get<Q8Edit>(clock.input)] {
            if (!input.text().empty()) order(clock.name, input.text());
        });
    }
    get<Q8Button>(19).onTap([this] { giveCurrencies(); });
    get<Q8Button>(34).onTap([this] { movePlayer(); });
    get<Q8Button>(57).onTap(rebootServerNow);
}

void DebugDialog::wireClientTools() {
    get<Q8Button>(79).onTap([this] { openTypedDialog(); });
    get<Q8Button>(103).onTap(
        [this] { guide::guideManager::getme().SetStudyByIDFromSever(leadingInt(get<Q8Edit>(guideInput).text())); });
    get<Q8Button>(66).onTap([] { GmTools::getme().toggleStatistics(); });
    get<Q8Button>(105).onTap(deleteCachedFiles);

    Q8CheckBox& stopQuests = get<Q8CheckBox>(136);
    // The switch is stored in GmTools, so a newly opened console shows the earlier choice.
    stopQuests.setSelected(GmTools::getme().boStopAutoqst_GM);
    stopQuests.onTap([&stopQuests] { GmTools::getme().boStopAutoqst_GM = stopQuests.selected(); });
}

std::string DebugDialog::typed(int input) { return replaceAllSpaceChar(get<Q8Edit>(input).text()); }

// An empty input gives "1", "5" gives "5", and text that is no number, such as "3x", gives "0"
// instead of its leading 3.
std::string DebugDialog::countIn(int input) {
    const std::string count = typed(input);
    if (count.empty()) return "1";
    return toText(isNumber(count) ? leadingInt(count) : 0);
}

void DebugDialog::giveCurrencies() {
    const std::string amount = typed(amountInput);
    if (amount.empty()) return;
    // Sends one line per ticked box. With 1000 typed and the boxes 16 and 18 ticked, the types 2
    // and 3 get 1000 each.
    for (const CurrencyBox& currency : currencyBoxes)
        if (get<Q8CheckBox>(currency.box).selected()) sendChatMsg(formatText("@gold gold=%s type=%d", amount, currency.type));
}

void DebugDialog::movePlayer() {
    std::string map = typed(mapIdInput);
    // Without a map id the player's current map is used, so coordinates alone are enough.
    if (map.empty()) map = toText(gamemap::getme().m_nMapID);
    sendChatMsg("@move mapid=" + map);
    const std::string x = typed(xInput), y = typed(yInput);
    // The walk to a point needs both coordinates. With one missing, only the change of map is
    // sent.
    if (isNumber(x) && isNumber(y)) travel::Travel::getme().excuteScript(formatText("findpoint`%s`%s`%s", map, x, y));
}

// The player types NAME to show a dialog, or NAME`CODE`DATA to pass it a message.
void DebugDialog::openTypedDialog() {
    // The prefix puts the parts where a script command has them: the name is part 1, and a third
    // part means that a message follows. "NAME" has two parts and shows the dialog,
    // "NAME`CODE`DATA" has four.
    const std::string text = "opendialog`" + get<Q8Edit>(dialogInput).text();
    const ScriptCommand command{text};
    Q8Dialog* dialog = Q8UIManager::getme().creategetmeDialog(command[1]);
    if (!dialog) return;
    if (command.size() > 2) dialog->OnScriptMsg(command.message());
    else dialog->show();
}

}
