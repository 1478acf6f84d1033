/*
 * Checks that a guild request survives the loss of the connection that made it: one short-lived
 * guest sends it, and a later guest of the same name sees the outcome.
 */
#include "features/guild/server/Guilds.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace guild {

TEST(SampleGuilds, DecideOnAnApplicantWhoseLineBreaks) {
    const std::string applicant = "苏映雪";
    Host host;
    host.realm.installFeatures();
    server::Guilds& guilds = host.realm.state<server::Guilds>();
    Guest::ready(host, applicant).say(stGlobalGuildAskJoinGuild{.szGuildName = guilds.ofTravellers().name});
    // The application is not granted at once, so this proves that the membership found below came
    // later.
    EXPECT_FALSE(guilds.ofMember(applicant));
    Guest::ready(host, applicant).listen(3s);
    EXPECT_EQ(guilds.ofMember(applicant), &guilds.ofTravellers());
}

TEST(SampleGuilds, TheSiegeBeginsThoughTheLineBreaksAfterTheSignUp) {
    const std::string besieger = "云无涯";
    Host host;
    host.realm.installFeatures();
    Guest::ready(host, besieger).ask("Shot(guildDialog)");
    Guest::ready(host, besieger).ask("LCZB_BaoMing()");
    Guest returned = Guest::ready(host, besieger);
    returned.listen(5s);
    EXPECT_THAT(returned.commands(), testing::Contains("opendialog`Lcbattledialog`hide"));
}

}
