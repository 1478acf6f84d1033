#pragma once

#include "engine/display/Colour.h"
#include "engine/display/geometry.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

#include <memory>
#include <string>
#include <vector>

// One entry of a layout file: the dialog's frame, or a control. A missing or malformed key reads as 0, empty or false.
class LayoutItem {
public:
    explicit LayoutItem(Json keys) : keys(std::move(keys)) {}

    bool has(std::string_view key) const { return keys.has(key); }
    std::string text(std::string_view key) const { return keys.text(key, ""); }
    int integer(std::string_view key, int otherwise = 0) const { return keys.number(key, otherwise); }
    float real(std::string_view key, float otherwise = 0) const { return float(keys.real(key, otherwise)); }
    bool flag(std::string_view key) const { return integer(key) > 0; }
    Colour colour(std::string_view key) const { return Colour{std::uint32_t(keys.number64(key, 0)) & 0xFFFFFF}; }
    Rect rect(std::string_view key, Rect otherwise = {}) const;   // "x,y,w,h", cut to whole points
    Point pair(std::string_view key, Point otherwise = {}) const; // "x,y", fractions allowed

    const Json keys;
    const int id = integer("id");
    std::vector<const LayoutItem*> children; // in drawing order
};

// A parsed layout file. Its flat list of controls is nested by `parentid`.
class Layout {
public:
    // Loads assets/ui/NAME.Xml, which is JSON despite its extension. Throws if the file is missing.
    static std::shared_ptr<const Layout> load(const std::string& name);
    Layout(std::string name, std::string_view json);
    Layout(const Layout&) = delete;

    const std::string name;
    LayoutItem frame;                       // its children are the top-level controls
    std::vector<const LayoutItem*> orphans; // controls whose parent doesn't exist: built, but never shown

private:
    void nest();
    std::vector<LayoutItem> items;
};

// Collects mismatches between code and layouts. The game logs each one and carries on; the screen check prints them all.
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

Rect readRect(std::string_view numbers); // "x,y,w,h" in whole points; missing numbers are 0
