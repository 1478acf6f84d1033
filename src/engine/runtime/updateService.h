#pragma once

#include "engine/runtime/Scope.h"

#include <functional>
#include <optional>
#include <string>

// The addresses that the program starts with. The game ignores them if `cdn` is empty.
struct StartParameters {
    std::string cdn;     // the content server; ends with a slash
    std::string cashurl; // the payment page
    std::string appurl;  // the application's web page
};

// The web service that names the content server, and the shop for a newer program.
namespace updateService {

struct Answer {
    StartParameters servers;
    std::string store; // the address of a newer program, which this one must be replaced with; usually empty
};
// `version` is that of the files after the last update. `then` gets nothing if no valid answer comes.
void ask(const Scope& owner, const std::string& version, std::function<void(std::optional<Answer>)> then);

// What "update.info" keeps for a start at which the service can't be reached. `servers.cashurl` isn't kept.
struct Info {
    std::string version;
    StartParameters servers;
};
std::optional<Info> stored();
void store(const Info&);

}
