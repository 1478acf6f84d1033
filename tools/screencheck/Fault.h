#pragma once

#include <string>
#include <vector>

namespace screencheck {

// One row of the table. README.md lists the kinds.
struct Fault {
    std::string screen;  // the dialog, its state, its tab and the step that led there
    std::string control; // "LAYOUT#ID"; empty if no control is to blame
    std::string kind;
    std::string what;
};

// Keeps only the first of equal faults: many show again on other tabs.
std::vector<Fault> withoutRepeats(const std::vector<Fault>&);

std::string table(const std::vector<Fault>&);

// The beginning of a text, on one line and in quotes.
std::string excerpt(std::string_view text, std::size_t mostLetters = 16);

}
