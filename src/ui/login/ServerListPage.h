#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "ui/login/LoginData.h"

namespace login {

// The page of the login screen on which a server is chosen: ranges at the side, the servers of one range in a grid.
class ServerListPage {
public:
    explicit ServerListPage(Q8Dialog& screen);

    void open();             // at the newest range
    void AssignServerList(); // fills the page again; the range that the player has selected stays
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
    Q8Label* const noList; // replaces the grid when there is no list
    Rows<servercell> ranges;
    Rows<serverlistpanel> servers;
    std::optional<std::size_t> chosenRange; // the index of its first server
};

}
