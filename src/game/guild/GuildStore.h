#pragma once

#include "game/guild/storeRecords.h"
#include "game/items/stItem.h"
#include "game/script/Questions.h"

#include <optional>
#include <span>

namespace guild {

// The equipment in the guild's storehouse. Buttons in the item tip donate and take items. They work only while the guild's window is shown, and
// only then their results request the content again.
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

// What the storehouse's page shows of the content.
struct StoreFilter {
    std::optional<int> job;    // only items for just this job; those for every job don't pass
    std::optional<i64> points; // only items that cost no more

    bool passes(const items::stItem&) const;
};

// What an officer recycles in one go: of the given items, those that need no rebirth and no more than `level`.
struct RecycleChoice {
    RecycleChoice(std::span<const items::stItem>, int level);
    void send() const;

    int level;
    std::vector<Id64> ids;
    int value = 0;
};

}
