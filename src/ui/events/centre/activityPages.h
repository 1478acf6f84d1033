#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/events/centre/ActivityStatus.h"

#include <map>

namespace events {

// A daily task or a material dungeon, with the button that begins, buys or enters it.
class ActivityElement final : public Row {
public:
    explicit ActivityElement(const Q8Component& pattern);

    void introduce(const Json& entry, std::function<void()> join); // `entry` is from the string table
    void setStatus(const Json& told, const ActivityStatus&);
    const Json& listed() const { return entry; }

private:
    Q8Label &name = get<Q8Label>(155), &count = get<Q8Label>(156), &status = get<Q8Label>(154);
    Q8Button& button = get<Q8Button>(153);
    Json entry;
};

class DailyTaskPage final : public Page {
public:
    explicit DailyTaskPage(Q8Dialog&);

private:
    void fill(const Json&);

    Rows<ActivityElement> rows;
};

// Lists all material dungeons. After the server's first answer, it lists only those that the server has named.
class MaterialDungeonPage final : public Page {
public:
    explicit MaterialDungeonPage(Q8Dialog&);

private:
    ActivityElement& addRow(int id);
    void fill(const Json&);

    Rows<ActivityElement> rows;
    std::map<int, Json> told; // the server's last data, by dungeon id
};

}
