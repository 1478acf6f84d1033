#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "ui/login/LoginData.h"

namespace login {

// The login screen's list of servers: ranges at the side, and the servers of the selected range in a grid.
class ServerListPage {
public:
    explicit ServerListPage(Q8Dialog& screen);

    void open();             // at the newest range
    void AssignServerList(); // fills the page again, but keeps the selected range
    Signal<const ServerEntry&> selected;

private:
    struct servercell : Row {
        using Row::Row;
        Q8Label& label = get<Q8Label>(30);
    };
    struct serverlistpanel : Row {
        using Row::Row;
        Q8Panel& status = get<Q8Panel>(53);
        Q8Label& label = get<Q8Label>(54);
    };

    void showServerRangeLst(ServerRange);
    void select(const ServerEntry&) const;

    const LoginData& saved = LoginData::getme();
    Q8Panel& lastCell;
    Q8Panel& lastStatus;
    Q8Label& lastLabel;
    Q8Label* const noList; // shown when there is no list; null if the layout lacks it
    Rows<servercell> ranges;
    Rows<serverlistpanel> servers;
    std::optional<std::size_t> chosenRange; // the index of its first server
};

}
