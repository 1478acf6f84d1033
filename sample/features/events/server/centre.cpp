#include "features/events/server/centre.h"

#include "server/Visitor.h"

namespace events::server {

void installCentre(Realm& realm) {
    // time NAME: the variable becomes the seconds since 1970
    realm.answers.addWord("time", 1, [](Visitor& visitor, const Fields<' '>& words) {
        visitor.role.variables[words[0]] = toText(std::chrono::system_clock::to_time_t(Clock::getme().date()));
        return true;
    });
}

}
