/*
 * Keeps the account form's servers in one vector, in a fixed order: the command line's, those of
 * the build settings, then the player's own from index `fixed` on. The own ones are also kept as
 * text in SvrConfig, which add and remove update and save.
 */
#include "ui/login/AccountServers.h"

#include "buildSettings.h"
#include "engine/runtime/text.h"

namespace login {

namespace {

std::string written(const ServerEntry& server) {
    return formatText("%s@%s@%s@%s@%d#", server.name, server.address, server.zone, server.trueZone, server.platformId);
}

// Ignores the platform id of each entry: the account form always uses platform 1.
void append(std::vector<ServerEntry>& servers, std::string_view all) {
    for (const std::string_view piece : splitText(all, '#')) {
        // Each entry ends with "#", so the text "a@b@1@1@0#" splits into the entry and an empty
        // piece.
        if (piece.empty()) continue;
        const Fields<'@'> f{piece};
        servers.push_back({.name = f[0], .address = f[1], .zone = f[2], .trueZone = f[3], .developer = true});
    }
}

}

AccountServers::AccountServers() {
    if (const auto given = givenServer()) servers.push_back(*given);
    append(servers, buildSettings::desktopServers);
    fixed = servers.size();
    append(servers, saved.SvrConfig);
}

const ServerEntry* AccountServers::chosen() const {
    if (servers.empty()) return nullptr;
    const auto last = std::ranges::find(servers, saved.lastServer);
    return last != servers.end() ? &*last : &servers.front();
}

void AccountServers::choose(std::size_t index) {
    // Set first, because saved.choose writes all the saved data, this index included.
    saved.Internal = int(index);
    saved.choose(servers.at(index));
}

bool AccountServers::add(const ServerEntry& server) {
    if (server.name.empty() || server.loginRequest().host.empty()) return false;
    if ((server.name + server.address + server.zone + server.trueZone).find_first_of("@#") != std::string::npos) return false;
    // Going through the text gives the same entry that the next start will read, so chosen() can
    // still find it by comparison.
    append(servers, written(server));
    saved.SvrConfig += written(server);
    saved.saveMsg();
    return true;
}

// The index must belong to an own server, or `fixed` would no longer mark where those begin.
void AccountServers::remove(std::size_t index) {
    servers.erase(servers.begin() + std::ptrdiff_t(index));
    saved.SvrConfig.clear();
    for (const ServerEntry& own : std::span{servers}.subspan(fixed)) saved.SvrConfig += written(own);
    saved.saveMsg();
}

}
