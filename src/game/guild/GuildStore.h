#pragma once

#include "game/guild/storeRecords.h"
#include "game/items/stItem.h"
#include "game/script/Questions.h"

#include <optional>
#include <span>

namespace guild {

// The equipment in the guild's storehouse. The item tip's buttons donate and take items only while the guild's window is shown.
class GuildStore : public One<GuildStore, Lifetime::role> {
public:
    GuildStore();

    static void onGetGuildPackLst(const Asker&); // answered by `listed`, once for each segment
    const std::vector<items::stItem>& content() const { return stored; }
    Signal<> listed;

private:
    void setGuildPackLst(const stViewGuildPackageRet&);

    std::vector<items::stItem> stored;
    Scope scope;
};

bool canBeDonated(const items::stItem&);

struct StoreFilter {
    std::optional<int> job;    // only items for this job alone
    std::optional<i64> points; // only items that cost at most this much

    bool passes(const items::stItem&) const;
};

// The items that an officer recycles together: those up to wear level `level` that require no rebirth.
struct RecycleChoice {
    RecycleChoice(std::span<const items::stItem>, int level);
    void send() const;

    int level;
    std::vector<Id64> ids;
    int value = 0;
};

}
