#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "ui/widgets/LastAnswer.h"

namespace quests {

// A book on offer.
class BookCell final : public Row {
public:
    explicit BookCell(const Q8Component& pattern);

    void fill(const Json& offer);
    void checkExchange(); // colours the name by whether the player has enough materials

private:
    Q8Label name;
    int book = 0, cost = 0;
    std::vector<int> materials; // the cost can be paid with any mix of them
};

// Exchanges materials for skill books. The server sends the offers of one tab at a time.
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
    int tab = 1;
    LastAnswer offers; // the answer to the last tap on a tab
};

}
