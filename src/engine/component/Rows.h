#pragma once

#include "engine/component/Q8ContentPanel.h"
#include "engine/component/Q8Panel.h"
#include "engine/runtime/Leftovers.h"

#include <deque>

// A new control, built from the layout entry of another. Of the changes made to that one in code, only the position is copied.
// The descendants keep their ids and are all visible. The copy isn't anchored, and its animations wait for `start`.
//
//     Copy<Q8Button> second{get<Q8Button>(12)};
template <class Control> class Copy : public Control {
public:
    explicit Copy(const Q8Component& pattern) { table.buildCopy(pattern, *this); }

    template <class T> T& get(int id) { return table.template get<T>(id); }
    template <class T = Q8Component> T* find(int id) const { return table.template find<T>(id); }
    void silence() override { table.silenceCopy(*this); }

private:
    Q8ContentPanel table;
};

// A copy of a template panel, usually as one row of a list.
//
//     struct BossRow : Row {
//         using Row::Row;
//         Q8Label& name = get<Q8Label>(5);
//     };
class Row : public Copy<Q8Panel> {
public:
    explicit Row(const Q8Component& pattern) : Copy(pattern) {}
};

// How rows are laid out in their parent.
struct RowPlaces {
    Point at{NAN, 0};      // the first row's position; by default a column starts at its template's x, a list box or grid at 0
    int columns = 1;       // rows side by side
    Point pitch;           // the distance between rows; 0 means the template's size, or in a list box each row's own
    std::size_t limit = 0; // adding more rows than this removes the oldest; 0 means no limit

    Point of(std::size_t index, const Q8Component& pattern) const;
    bool settle(Q8Component& parent, const Q8Component& pattern); // passes the places to a list box; false if `parent` isn't one
};
void scrollToTop(Q8Component& parent); // does nothing if `parent` doesn't scroll

// Creates and owns the rows of a list, and hides their template. A row's address never changes, so a handler may capture it.
template <class R = Row> class Rows {
    using Held = std::deque<std::unique_ptr<R>>;

public:
    Rows(Q8Component& parent, Q8Component& pattern, RowPlaces places = {}) : parent(parent), pattern(pattern), places(places) {
        pattern.hide();
    }

    R& add() {
        if (places.limit > 0 && rows.size() == places.limit) remove(front());
        auto row = std::make_unique<R>(pattern);
        parent.addChild(*row);
        rows.push_back(std::move(row));
        place(rows.size() - 1);
        return back();
    }
    // Adds or removes rows at the end.
    void resize(std::size_t count) {
        while (rows.size() > count) {
            std::unique_ptr<R> surplus = std::move(rows.back());
            rows.pop_back();
            retire(std::move(surplus));
        }
        while (rows.size() < count) add();
    }
    // For new data of the same list: if it is filled again within the frame, the scroll position stays.
    // A removed row's callbacks stop immediately, but it is destroyed only at the end of the frame, so its button may rebuild the
    // list.
    void clear() {
        for (auto& row : std::exchange(rows, {})) retire(std::move(row));
    }
    // For a different list, such as another tab's: also scrolls to the top.
    void restart() {
        clear();
        scrollToTop(parent);
    }
    void remove(const R& row) {
        std::unique_ptr<R> taken = takeOut(row);
        if (!taken) return;
        retire(std::move(taken));
        for (std::size_t i = 0; i < rows.size(); ++i) place(i);
    }
    void moveTo(const R& row, std::size_t index) { // an index past the end moves it to the end
        if (std::unique_ptr<R> taken = takeOut(row))
            rows.insert(rows.begin() + std::ptrdiff_t(std::min(index, rows.size())), std::move(taken));
        for (std::size_t i = 0; i < rows.size(); ++i) {
            place(i);
            parent.addChild(*rows[i]);
        }
    }

    std::size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }
    R& operator[](std::size_t index) const { return *rows[index]; }
    R& front() const { return *rows.front(); }
    R& back() const { return *rows.back(); }

    struct Iterator {
        using value_type = R;
        using difference_type = std::ptrdiff_t;
        typename Held::const_iterator at;
        R& operator*() const { return **at; }
        R* operator->() const { return at->get(); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        Iterator operator++(int) { return {at++}; }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {rows.begin()}; }
    Iterator end() const { return {rows.end()}; }

private:
    static void retire(std::unique_ptr<R> row) {
        row->silence();
        row->removeFromParent();
        Leftovers::getme().keep(std::move(row));
    }
    std::unique_ptr<R> takeOut(const R& row) {
        const auto at = std::ranges::find(rows, &row, &std::unique_ptr<R>::get);
        if (at == rows.end()) return nullptr;
        std::unique_ptr<R> taken = std::move(*at);
        rows.erase(at);
        return taken;
    }
    void place(std::size_t index) {
        rows[index]->setPosition(places.of(inList ? index % std::size_t(std::max(places.columns, 1)) : index, pattern));
    }

    Q8Component& parent;
    const Q8Component& pattern;
    RowPlaces places;
    const bool inList = places.settle(parent, pattern);
    Held rows;
};
