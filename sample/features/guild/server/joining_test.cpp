#include "features/guild/server/Guilds.h"
#include "server/TestGuest.h"

#include <gtest/gtest.h>

namespace guild {

TEST(SampleGuilds, DecideOnAnApplicantWhoseLineBreaks) {
    const std::string applicant = "苏映雪";
    Host host;
    host.realm.installFeatures();
    server::Guilds& guilds = host.realm.state<server::Guilds>();
    Guest::ready(host, applicant).say(stGlobalGuildAskJoinGuild{.szGuildName = guilds.ofTravellers().name});
    EXPECT_FALSE(guilds.ofMember(applicant));
    Guest::ready(host, applicant).listen(3s);
    EXPECT_EQ(guilds.ofMember(applicant), &guilds.ofTravellers());
}

}
