#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"

namespace social {

// One player in the friend dialog.
class FriendListPanel : public Row {
public:
    struct Info {
        std::string name; // as received, with the tag of the server, such as "[12区]"
        int level, job, sex;
        std::string guild;
        bool isOnline = true;
    };

    explicit FriendListPanel(const Q8Component& pattern);

    void setInfo(const Info&);
    void showRequestButtons(); // instead of guild and state
    void setSelected(bool selected) { highlight.setVisible(selected); }

    std::string playerName;

private:
    Q8Label& nameLabel = get<Q8Label>(16);
    Q8Label& levelLabel = get<Q8Label>(17);
    Q8Label& jobLabel = get<Q8Label>(18);
    Q8Label& guildLabel = get<Q8Label>(19);
    Q8Label& stateLabel = get<Q8Label>(52);
    Q8Panel& head = get<Q8Panel>(39);
    Q8Panel& highlight = get<Q8Panel>(15);
    Q8Button& acceptButton = get<Q8Button>(53);
    Q8Button& dismissButton = get<Q8Button>(54);
};

}
