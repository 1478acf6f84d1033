#pragma once

#include <string>
#include <vector>

namespace screencheck {

// One row of the table. README.md lists the kinds.
struct Fault {
    std::string screen;  // the dialog, with its state, tab and width, and the step that led there
    std::string control; // "LAYOUT#ID"; empty where no control is to blame
    std::string kind;
    std::string what;
};

// A fault shows again on other tabs, at the other width and in every row of a list: the first stands for all.
std::vector<Fault> withoutRepeats(const std::vector<Fault>&);

std::string table(const std::vector<Fault>&);

// The beginning of a text, on one line and in quotes.
std::string excerpt(std::string_view text, std::size_t mostLetters = 16);

}
