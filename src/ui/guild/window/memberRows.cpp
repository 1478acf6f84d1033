/*
 * Copies the server's records of members and applicants into the controls of their rows. The name
 * is kept as it was sent, apart from the form that is shown, so that a request can name the player
 * correctly. For a member, the online state has to be stored before the position, because both
 * together decide the colours.
 */
#include "ui/guild/window/memberRows.h"

#include "game/creatures/shownNames.h"
#include "game/guild/positions.h"
#include "ui/widgets/beneath.h"

namespace guild {

namespace {

constexpr Colour COLOR_ONLINE{0x74E60E}, COLOR_NONLINE{0x999999};

void showHead(Q8Panel& head, int job, int sex) { head.setBgImage("guild", toText(headIndex(job, sex))); }

}

guildMembercell::guildMembercell(const Q8Component& pattern) : Row(pattern) {
    touchGroup = true;
    // The highlight would cover the labels if it weren't moved beneath them.
    putBeneath(*this, highlight);
    highlight.hide();
    name.setHVAlign("left");
    name.setShrink(true);
    for (Q8Label* label : {&post, &name, &level, &job, &dedication, &state}) label->setNativeFilter(Q8Filter::nameNativeFilter);
}

void guildMembercell::setinfo(const stSingleGuildMemberInfo& member) {
    constexpr int onlineText = 145, offlineText = 146;
    mbName = member.szName;
    isOnline = member.boOnline;
    name.setText(shownName(mbName));
    level.setText(toText(member.dwLevel));
    job.setText(jobText(member.btJob));
    dedication.setText(toText(member.dwGuildDedication));
    state.setText(text("system", isOnline ? onlineText : offlineText), isOnline ? COLOR_ONLINE : COLOR_NONLINE);
    showHead(head, member.btJob, member.btSex);
    // Comes after `isOnline` is set, because `setPower` reads it for the colours.
    setPower(int(member.dwGuildPowerLvl));
}

void guildMembercell::setPower(int position) {
    mbPower = position;
    post.setText(positionName(position));
    // An offline member is grey whatever the position. `state` isn't among the labels, because
    // `setinfo` gives it a colour of its own.
    if (const std::optional<Colour> colour = isOnline ? positionColour(position) : COLOR_NONLINE)
        for (Q8Label* label : {&post, &name, &level, &job, &dedication}) label->setTextColor(*colour);
}

guildjoinmembercell::guildjoinmembercell(const Q8Component& pattern) : Row(pattern) {
    name.setHVAlign("left");
    name.setShrink(true);
    for (Q8Label* label : {&name, &job, &level, &sex}) label->setNativeFilter(Q8Filter::nameNativeFilter);
}

void guildjoinmembercell::setinfo(const szAskJoinUserInfo& applicant) {
    constexpr int womanText = 0, manText = 1;
    cur_name = applicant.szName;
    name.setText(shownName(cur_name));
    job.setText(jobText(applicant.btJob));
    level.setText(toText(applicant.dwLevel));
    // Any value other than `SEX_MALE` gets the text for a woman.
    sex.setText(text("system", applicant.btSex == enumCreature::SEX_MALE ? manText : womanText));
    showHead(head, applicant.btJob, applicant.btSex);
}

}
