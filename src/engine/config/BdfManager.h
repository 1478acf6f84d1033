#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

// The string table: messages, captions, limits and lists, by section and index.
class BdfManager : public One<BdfManager, Lifetime::run> {
public:
    BdfManager();

    // A missing entry is empty, and is logged once. The reference stays valid while the program runs.
    const std::string& getGlobalString(std::string_view section, int index);
    bool has(std::string_view section, int index) { return sectionNamed(section).contains(index); } // logs nothing

private:
    using Section = std::unordered_map<int, std::string>;
    Section& sectionNamed(std::string_view name);

    std::map<std::string, Section, std::less<>> sections;
};

inline const std::string& text(std::string_view section, int index) {
    return BdfManager::getme().getGlobalString(section, index);
}

int textNumber(std::string_view section, int index, int otherwise = 0);
// 0 if the entry is empty or missing; logs nothing.
int optionalTextNumber(std::string_view section, int index);
std::vector<std::string> textList(std::string_view section, int index, char separator = ','); // without the empty parts
std::vector<int> textNumbers(std::string_view section, int index, char separator = ',');
bool textHoldsId(std::string_view section, int index, int id); // "1,20" contains 20 but not 2
Json textJson(std::string_view section, int index);            // null for an empty or damaged entry
