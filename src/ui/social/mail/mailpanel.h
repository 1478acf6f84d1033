/*
 * Declares a list row that shows a mail's summary and keeps the mail's id for its owner.
 */
#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/social/mailRecords.h"

namespace social {

class mailpanel final : public Row {
public:
    explicit mailpanel(const Q8Component& pattern);

    void setValue(const stMailSummary&);
    void setSelected(bool selected) { highlight.setVisible(selected); }
    /* Changes the image only, so the icon of a mail listed as read stays hidden. */
    void showOpened();

    u32 m_dwMailID = 0;

private:
    Q8Label& title = get<Q8Label>(29);
    Q8Label& sender = get<Q8Label>(31);
    Q8Label& date = get<Q8Label>(32);
    Q8Panel& stateIcon = get<Q8Panel>(50);
    Q8Panel& highlight = get<Q8Panel>(43);
};

}
