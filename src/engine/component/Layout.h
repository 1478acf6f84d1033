#pragma once

#include "engine/display/Colour.h"
#include "engine/display/geometry.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

#include <memory>
#include <string>
#include <vector>

// One entry of a layout file: the dialog's frame, or a control. What is absent or malformed reads as 0, empty or off.
class LayoutItem {
public:
    explicit LayoutItem(Json keys) : keys(std::move(keys)) {}

    bool has(std::string_view key) const { return keys.has(key); }
    std::string text(std::string_view key) const { return keys.text(key, ""); }
    int integer(std::string_view key, int otherwise = 0) const { return keys.number(key, otherwise); }
    float real(std::string_view key, float otherwise = 0) const { return float(keys.real(key, otherwise)); }
    bool flag(std::string_view key) const { return integer(key) > 0; }
    Colour colour(std::string_view key) const { return Colour{std::uint32_t(integer(key)) & 0xFFFFFF}; }
    Rect rect(std::string_view key, Rect otherwise = {}) const;   // whole points
    Point pair(std::string_view key, Point otherwise = {}) const; // reals

    const Json keys;
    const int id = integer("id");
    std::vector<const LayoutItem*> children; // bottom to top
};

// A layout file, its flat list of controls nested by their `parentid`.
class Layout {
public:
    // assets/ui/NAME.Xml, which is JSON in spite of its ending. Throws when there is none.
    static std::shared_ptr<const Layout> load(const std::string& name);
    Layout(std::string name, std::string_view json);
    Layout(const Layout&) = delete;

    const std::string name;
    LayoutItem frame;                       // its children are the controls at the top
    std::vector<const LayoutItem*> orphans; // their parent doesn't exist: they can be fetched, but nothing shows them

private:
    void nest();
    std::vector<LayoutItem> items;
};

// Where code and layout disagree. The game logs each and goes on; the screen check prints them all at once.
class LayoutFaults : public One<LayoutFaults, Lifetime::run> {
public:
    struct Fault {
        std::string layout;
        int id;
        std::string wanted, found;
        bool operator==(const Fault&) const = default;
    };
    void add(Fault);
    const std::vector<Fault>& all() const { return faults; }

private:
    std::vector<Fault> faults;
};

Rect readRect(std::string_view numbers); // "x,y,w,h" in whole points; what is missing is 0
