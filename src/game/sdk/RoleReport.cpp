/*
 * Collects facts about the player's character and writes them as JSON for the statistics or the
 * channel. Callers store fields with `set` and then call `checkExtendData`, which reports the
 * entry once enough is known and later changes under an empty event name. The subclasses decide in
 * `setExtRoleData` whether a report goes out at all.
 */
#include "game/sdk/RoleReport.h"

#include "engine/runtime/SystemUtil.h"
#include "game/sdk/Statistics.h"
#include "game/sdk/channelSdk.h"
#include "game/sdk/channelTraits.h"

#include <algorithm>
#include <array>

// Until the entry is reported, leftovers of another character could satisfy `knowsRole`, so they
// are dropped. Call it before the new map's fields are set, or it erases them as well.
void RoleReport::beginStay() {
    if (!hasEntered) std::erase_if(data, [](const auto& field) { return field.first != "userId"; });
}

void RoleReport::checkExtendData() {
    if (hasEntered) return setExtRoleData("");
    if (!knowsRole()) return;
    hasEntered = true;
    setExtRoleData("enterServer");
}

// Asks whether the fields were set, not what they contain.
bool RoleReport::knowsRole() const {
    constexpr std::array needed{"roleId", "roleName", "roleLevel", "zoneId"};
    return std::ranges::all_of(needed, [this](const char* field) { return data.contains(field); });
}

// "extra" holds the time of the character's creation; 0 counts as unknown.
bool RoleReport::knowsCreation() const {
    const auto time = data.find("extra");
    return time != data.end() && time->second != JsonScalar{i64{0}};
}

// The table fixes the order of the fields, their defaults and who gets them; a stored field that
// it doesn't list is not sent. The event is stored as "_id", which is why this method changes
// `data`.
std::string RoleReport::written(Receiver receiver, const std::string& event) {
    constexpr struct {
        const char *name, *otherwise;
        bool forStatistics = true, forChannel = true;
    } fields[]{
        {"userId", "", true, false},
        {"roleId", "0"},
        {"roleName", "noname"},
        {"roleLevel", "1"},
        {"zoneId", "1"},
        {"zoneName", "zonename"},
        {"balance", "0"},
        {"vip", "1"},
        {"partyName", "无帮派"},
        {"_id", ""},
        {"extra", "0"},
        {"rolepos", "-1"},
        {"leveUptime", "0", false, true},
        {"job", "0", false, true},
    };
    set("_id", event);
    std::vector<std::pair<std::string_view, JsonScalar>> report;
    for (const auto& field : fields) {
        if (!(receiver == statistics ? field.forStatistics : field.forChannel)) continue;
        const auto known = data.find(field.name);
        report.emplace_back(field.name, known == data.end() ? field.otherwise : known->second);
    }
    return jsonObject(report);
}

// The erased fields go out as defaults, such as "noname" for the name. They must also be told anew
// before the next entry can be reported.
void StatisticsReport::leaveServer() {
    for (const char* field : {"zoneId", "zoneName", "roleName", "roleId"}) data.erase(field);
    hasEntered = false;
    setExtRoleData("leaveServer");
}

void StatisticsReport::setExtRoleData(const std::string& event) {
    if (!SystemUtil::isDesktop()) Statistics::getme().data_roleData(written(statistics, event));
}

void ChannelReport::checkExtendData() {
    // Comes before the base class's check, so that "createRole" precedes "enterServer". The flag
    // starts as true, so a character that already existed isn't reported as new.
    if (!hasSendCreateRole && knowsRole() && knowsCreation()) {
        hasSendCreateRole = true;
        setExtRoleData("createRole");
    }
    RoleReport::checkExtendData();
}

void ChannelReport::leave(bool afterLoss) {
    // Without the creation time `setExtRoleData` sends nothing, so clearing the data here also
    // suppresses the report.
    if (!afterLoss) data.clear();
    setExtRoleData("leave");
    hasEntered = false;
}

void ChannelReport::setExtRoleData(const std::string& event) {
    constexpr std::string_view milestones[]{"createRole", "levelUp", "enterServer"};
    channelSdk& sdk = channelSdk::getme();
    if (!sdk.isSDKLogined() || !knowsCreation() || channelHas(ChannelTrait::takesNoRoleReports)) return;
    // Such a channel gets neither "leave" nor the changes with an empty event name.
    if (channelHas(ChannelTrait::takesOnlyMilestones) && std::ranges::count(milestones, event) == 0) return;
    sdk.setRoleData(written(channel, event));
}
