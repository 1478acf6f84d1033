#include "game/login/registrations.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/codepage.h"

#include <nlohmann/json.hpp>

bool noteRegistration(const std::string& account) {
    constexpr auto file = "regdata.json";
    const DataFolder& data = Files::getme().installation;

    auto record = nlohmann::json::parse(fromGB2312(asText(data.read(file).value_or(Bytes{}))), nullptr, false);
    if (!record.is_object()) record = nlohmann::json::object();
    auto& accounts = record["userIds"];
    if (!accounts.is_object()) accounts = nlohmann::json::object();

    if (!accounts.emplace(fromGB2312(toGB2312(account)), 1).second) return false; // the name as the file's encoding can store it
    data.write(file, asBytes(toGB2312(record.dump())));
    return true;
}
