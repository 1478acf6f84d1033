/*
 * Loads and saves what the login screen remembers, and merges each new server list with the
 * player's choice. The constructor reads the protected file; after that the fields are changed in
 * memory, and saveMsg writes them all at once. A server has two JSON forms, one for entries of the
 * web service's list and one for those of the account form, and `developer` tells which applies.
 */
#include "ui/login/LoginData.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/log.h"
#include "engine/runtime/protectedStorage.h"

#include <nlohmann/json.hpp>

namespace login {

namespace {

constexpr auto file = "savedata.cfg";

ServerEntry listedEntry(const Json& keys) {
    return {.name = keys.text("server_name"),
            .address = keys.text("server_address"),
            .zone = keys.text("server_id"),
            .trueZone = keys.text("tid", ""),
            .platformId = keys.number("tradeid", 0),
            .status = keys.number("server_status", 0)};
}

// The port and "tradeid" that asJson writes aren't read back, so platformId keeps its default, as
// it does for the entries that AccountServers builds. The two must match for the last choice to be
// found there.
ServerEntry developerEntry(const Json& keys) {
    return {.name = keys.text("name"),
            .address = keys.text("ip"),
            .zone = keys.text("zoneid"),
            .trueZone = keys.text("trueid"),
            .developer = true};
}

nlohmann::json asJson(const ServerEntry& server) {
    if (server.developer)
        return {{"name", server.name},   {"ip", server.address},      {"port", "8001"},
                {"zoneid", server.zone}, {"trueid", server.trueZone}, {"tradeid", "1"}};
    return {{"server_name", server.name}, {"server_address", server.address}, {"server_id", server.zone},
            {"tid", server.trueZone},     {"tradeid", server.platformId},     {"server_status", server.status}};
}

SavedLogin savedLogin(const Json& keys) {
    SavedLogin saved{.username = keys.text("username"),
                     .password = keys.text("password"),
                     .serverList = readServerList(keys["serverList"]),
                     .serverListVersion = keys.text("serverListVersion"),
                     .SvrConfig = keys.text("svrconfig"),
                     .Internal = keys.number("inter")};
    if (keys.has("lastserver")) {
        const Json last = keys["lastserver"];
        // asJson writes "server_id" just for listed servers, so the key tells the two forms apart.
        saved.lastServer = last.has("server_id") ? listedEntry(last) : developerEntry(last);
    }
    return saved;
}

// With no file or a damaged one, the result is the defaults of SavedLogin. A file without a server
// list counts as damaged too, since readServerList throws for it.
SavedLogin load() {
    const DataFolder& data = Files::getme().installation;
    if (!data.exists(file)) return {};
    try {
        return savedLogin(Json::parse(readProtected(file).value()));
    } catch (const std::exception&) { // the error isn't logged: it may quote the password
        filelog("login", "the saved login data is damaged");
        data.remove(file);
        return {};
    }
}

}

std::vector<ServerEntry> readServerList(const Json& list) {
    if (list.isNull()) throw std::runtime_error{"no server list"};
    std::vector<ServerEntry> servers;
    for (const Json& keys : list.list()) servers.push_back(listedEntry(keys));
    return servers;
}

// Name and address are both "host:port". The `developer` mark makes it an entry of the account
// form; LoginService clears the mark when it offers the server as a listed one.
std::optional<ServerEntry> givenServer() {
    const auto& given = Session::getme().givenServer;
    if (!given) return {};
    const std::string address = given->host + ':' + std::to_string(given->port);
    return ServerEntry{.name = address, .address = address, .zone = "1", .trueZone = "1", .developer = true};
}

// Without a saved choice there is nothing to replace: AccountServers puts the given server first
// and falls back to the first.
LoginData::LoginData() : SavedLogin(load()) {
    // If the command line names a server, it replaces the last choice in the account form.
    if (const auto given = givenServer(); given && lastServer && lastServer->developer) lastServer = given;
}

void LoginData::saveMsg() const {
    nlohmann::json saved{{"username", username},
                         {"password", password},
                         {"inter", Internal},
                         {"svrconfig", SvrConfig},
                         {"serverListVersion", serverListVersion},
                         {"serverList", nlohmann::json::array()}};
    for (const ServerEntry& server : serverList) saved["serverList"].push_back(asJson(server));
    if (lastServer) saved["lastserver"] = asJson(*lastServer);
    // With `replace`, text that isn't valid UTF-8 gets replacement characters; by default dump
    // would throw.
    writeProtected(file, saved.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}

void LoginData::choose(ServerEntry server) {
    lastServer = std::move(server);
    saveMsg();
}

// The choice survives a new list. If the list has a server with the same zone, its entry replaces
// the old one, so a new name, address or status is taken over; otherwise the old entry stays with
// status 0.
void LoginData::takeList(std::vector<ServerEntry> servers, std::string version) {
    serverList = std::move(servers);
    serverListVersion = std::move(version);
    // Needs the new serverList, which it searches for a recommended server.
    chooseListed();
    if (lastServer) {
        lastServer->status = 0; // unknown, unless the new list names the server
        if (const auto same = std::ranges::find(serverList, lastServer->zone, &ServerEntry::zone); same != serverList.end())
            lastServer = *same;
    }
    saveMsg();
}

// A choice made in the account form doesn't count here and is replaced. If no server is
// recommended, the choice becomes empty. Nothing is saved, which is left to the caller.
void LoginData::chooseListed() {
    if (lastServer && !lastServer->developer) return;
    const auto first = std::ranges::find(serverList, ServerEntry::recommended, &ServerEntry::status);
    lastServer = first != serverList.end() ? std::optional{*first} : std::nullopt;
}

}
