#pragma once

#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "game/social/chat/Chat.h"

namespace social {

// Shows a chat history in a list box. Laying out lines is slow, so a hidden list isn't updated.
template <class R> class HistoryRows {
public:
    HistoryRows(Q8ListBox& list, Q8Panel& pattern, const ChatHistory& history)
        : list(list), history(history), rows(list, pattern) {}

    // Calls `fill` for each new row, with its line.
    template <class F> void catchUp(F fill) {
        if (!list.isOnScreen()) return;
        const std::size_t held = history.lines.size(), missed = std::min(history.everAdded - seen, held);
        if (missed == 0 && rows.size() == held) return;
        seen = history.everAdded;
        while (rows.size() + missed > held) rows.remove(rows.front());
        for (std::size_t i = held - missed; i < held; ++i) fill(rows.add(), history.lines[i]);
        list.ScrollToEnd();
    }

    Q8ListBox& list;

private:
    const ChatHistory& history;
    Rows<R> rows;
    std::size_t seen = 0;
};

}
