/*
 * Fills the rows of the team window: members' cards, players or captains nearby, and open
 * requests. The constructors set what stays the same, such as outlines and the taps of nearby
 * rows, and the show methods replace texts and pictures, so they can be called again on the same
 * row. Names are shown in their display form where `shownName` is used, but the full name is kept
 * for messages to the server.
 */
#include "ui/social/team/teamRows.h"

#include "engine/display/Q8Filter.h"
#include "game/creatures/shownNames.h"
#include "ui/widgets/beneath.h"

namespace social {

namespace {

// With a capacity of 6, three members read "3/6". The count isn't capped, so seven read "7/6".
std::string teamSizeText(std::size_t members) { return std::to_string(members) + '/' + std::to_string(Team::capacity); }
std::string teamLevelText(int level) { return "Lv." + std::to_string(level); }

void showTeamHead(Q8Panel& head, int job, int sex) { head.setBgImage("teamicon", std::to_string(headIndex(job, sex))); }

void outlineTeamLabels(Row& row, std::initializer_list<int> labels) {
    for (const int id : labels) row.get<Q8Label>(id).setNativeFilter(Q8Filter::nameNativeFilter);
}

}

singlePlayerCard::singlePlayerCard(const Q8Component& pattern) : Row(pattern) {
    outlineTeamLabels(*this, {65, 66, 68, 153, 154});
    get<Q8Label>(68).setShrink(true);
    get<Q8Label>(68).setHVAlign("left");
    // The highlight lies beneath the card's other content and stays hidden until
    // `setSelected(true)`.
    putBeneath(*this, highlight);
    highlight.hide();
}

void singlePlayerCard::showMember(const TeamMember& shown) {
    member = shown;
    get<Q8Label>(68).setText(shownName(member.szName));
    get<Q8Label>(65).setText(jobText(member.job));
    get<Q8Label>(66).setText(teamLevelText(int(member.lvl)));
    showTeamHead(get<Q8Panel>(67), member.job, member.Feature.sex);
}

// The line is filled in even when it is hidden, so it never holds an old count when it appears.
void singlePlayerCard::markAsCaptain(bool on, std::size_t teamSize) {
    constexpr int membersText = 235;
    captainMark.setVisible(on);
    captainLine.setVisible(on);
    captainLine.setText(text("system", membersText) + ' ' + teamSizeText(teamSize));
}

playerNearBycell::playerNearBycell(const Q8Component& pattern) : Row(pattern) {
    outlineTeamLabels(*this, {98, 107, 108, 109});
    get<Q8Label>(98).setShrink(true);
    get<Q8Label>(98).setHVAlign("left");
    guildOrSize.setShrink(true);
    // The name is read when the button is tapped, not here, where it is still empty. So the taps
    // follow whatever `showPerson` stored last.
    inviteButton.onTap([this] { Team::invite(playerName); }); // unlike `inviteToTeam`, it creates no team first
    applyButton.onTap([this] { Team::applyTo(playerName); });
}

// Hides the button for applying and nothing shows it again, just as `showTeam` hides the one for
// inviting. A row must therefore stay with one of the two methods, or it ends up with neither
// button.
void playerNearBycell::showPlayer(const Person& player, const std::string& guildName) {
    constexpr int noGuildText = 223;
    constexpr Colour guildColour{0xEADF9D};
    showPerson(player);
    applyButton.hide();
    guildOrSize.setTextColor(guildColour);
    guildOrSize.setText(guildName.empty() ? text("system", noGuildText) : shownName(guildName));
}

void playerNearBycell::showTeam(const Person& captain, std::size_t teamSize) {
    constexpr Colour sizeColour{0xFFCC00};
    showPerson(captain);
    inviteButton.hide();
    guildOrSize.setTextColor(sizeColour);
    guildOrSize.setText(teamSizeText(teamSize));
}

void playerNearBycell::showPerson(const Person& person) {
    playerName = person.name;
    get<Q8Label>(98).setText(shownName(person.name));
    get<Q8Label>(108).setText(jobText(person.job));
    get<Q8Label>(109).setText(teamLevelText(person.level));
    showTeamHead(get<Q8Panel>(157), person.job, person.sex);
}

void TeamApplyPanel::showRequest(const TeamRequest& request) {
    Q8Label& name = get<Q8Label>(172);
    name.setShrink(true);
    name.setPlainText(request.playerName); // with the tag of the server, such as "[12区]"
    get<Q8Label>(175).setText(std::to_string(request.level));
    get<Q8Label>(174).setText(jobText(request.job));
    // An application brings no team size, so the label is emptied, which also removes what an
    // earlier invitation left there.
    get<Q8Label>(173).setText(request.kind == TeamRequest::invitation ? teamSizeText(std::size_t(request.teamSize)) : "");
    showTeamHead(get<Q8Panel>(171), request.job, request.sex);
    // Both taps hold their own copy of the request, so they stay valid when the list in `Team`
    // changes. Kind and name together tell which request is meant.
    get<Q8Button>(170).setOnTap([request] { Team::getme().accept(request.kind, request.playerName); });
    get<Q8Button>(169).setOnTap([request] { Team::getme().dismiss(request.kind, request.playerName); });
}

}
