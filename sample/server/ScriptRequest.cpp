#include "server/ScriptRequest.h"

ScriptRequest::ScriptRequest(std::string_view whole) : text(whole), stem(whole.substr(0, whole.find_first_of(",("))) {
    std::size_t bracket = std::min(whole.find('('), whole.size());
    if (whole.substr(bracket).starts_with("()(")) bracket += 2;
    name = whole.substr(0, bracket);

    std::string_view inBrackets = whole.substr(std::min(bracket + 1, whole.size()));
    if (inBrackets.ends_with(')')) inBrackets.remove_suffix(1);
    const std::size_t comma = name.find(',');
    std::string all = comma == name.npos ? "" : name.substr(comma + 1);
    if (!all.empty() && !inBrackets.empty()) all += ',';
    arguments = Fields<','>{all.append(inBrackets)};
}
