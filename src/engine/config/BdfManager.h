#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

// The string table: messages, captions, and the limits and lists that designers set, by section and index. It is read on first use.
class BdfManager : public One<BdfManager, Lifetime::run> {
public:
    BdfManager();

    // A missing entry is empty, and is logged once. The reference stays valid for the whole run.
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

// For entries that hold numbers, lists or JSON.
int textNumber(std::string_view section, int index, int otherwise = 0); // `otherwise` for an empty entry
// 0 for an entry that is empty or missing; logs nothing.
int optionalTextNumber(std::string_view section, int index);
std::vector<std::string> textList(std::string_view section, int index, char separator = ','); // without the empty parts
std::vector<int> textNumbers(std::string_view section, int index, char separator = ',');
bool textHoldsId(std::string_view section, int index, int id); // "1,20" holds 20 but not 2; any separator will do
Json textJson(std::string_view section, int index);            // null for an empty or damaged entry
