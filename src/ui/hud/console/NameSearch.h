#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8ListBox.h"

#include <deque>

namespace hud {

std::string replaceAllSpaceChar(std::string_view); // removes all white space

// Finds a table's rows by a part of their name or id. A tap on a result puts its id into an input.
class NameSearch final : public Page {
public:
    struct Controls {
        int query, button, list, idInput;
    };
    struct Entry {
        std::string_view name;
        int id;
    };
    NameSearch(Q8Dialog& frame, Controls, std::vector<Entry>);

private:
    void search();
    void addResult(const std::string& line, int id);

    const std::vector<Entry> entries;
    Q8Edit& query;
    Q8Edit& idInput;
    Q8ListBox& list;
    std::deque<Q8Label> results;
};

}
