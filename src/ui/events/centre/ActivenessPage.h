#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/events/ClaimList.h"

namespace events {

// The points that the player earns today ("activeness"), the tasks that give them, and the chests that they open.
class ActivenessPage final : public Page {
public:
    explicit ActivenessPage(Q8Dialog&);

private:
    struct Task {
        int idx;
        Json listed;            // from the string table
        std::string progress{}; // such as "(1/3)"; empty until the first answer
        bool isDone = false;
    };
    void fill(const Json&);
    std::vector<Task> toldTasks(const Json& list) const;
    void showTasks(std::span<const Task>);
    void showChests(const Json& list);

    Q8ProgressBar& bar = get<Q8ProgressBar>(38);
    std::vector<Task> allTasks;
    Rows<> tasks{get<Q8TouchSheet>(186), get<Q8Panel>(171)};
    ClaimList chests;
};

}
