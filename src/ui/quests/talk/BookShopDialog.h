#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "ui/widgets/LastAnswer.h"

namespace quests {

// A book on offer, and what it costs.
class BookCell final : public Row {
public:
    explicit BookCell(const Q8Component& pattern);

    void fill(const Json& offer);
    void checkExchange(); // colours the name by whether the bag holds enough

private:
    Q8Label name;
    int book = 0, cost = 0;
    std::vector<int> materials; // any mix of them pays
};

// Exchanges materials for skill books. The server opens it, and sends the offers of one tab at a time.
class BookShopDialog final : public Q8Dialog {
public:
    BookShopDialog();

private:
    void selectTab(int number);
    void fill(const Json&);
    void checkBookExchange();

    Q8TouchSheet& sheet = get<Q8TouchSheet>(13);
    Rows<BookCell> rows{sheet, get<Q8Panel>(8), {.at = {15, 7}}};
    Redraw recolour{*this, [this] { checkBookExchange(); }};
    int tab = 1, tabOfRows = 1;
    LastAnswer offers; // requested by a tap on a tab; offers without a request are for the shown tab
};

}
