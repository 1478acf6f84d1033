/*
 * Fills a row of the mail list from a mail's summary, and later changes its icon when the mail has
 * been opened.
 */
#include "ui/social/mail/mailpanel.h"

#include "game/creatures/shownNames.h"

#include <ctime>

namespace social {

namespace {

std::string localDateText(std::time_t time) {
    constexpr int firstYear = 1900;
    const std::tm* day = std::localtime(&time);
    // localtime gives null for a time that it can't convert, and the row then shows no date.
    return day ? formatText("%d.%d.%d", firstYear + day->tm_year, day->tm_mon + 1, day->tm_mday) : "";
}

}

mailpanel::mailpanel(const Q8Component& pattern) : Row(pattern) {
    highlight.hide();
    title.setShrink(true);
    date.setAutoSize(TextField::horizontal);
}

void mailpanel::setValue(const stMailSummary& mail) {
    constexpr float dateMargin = 34;
    m_dwMailID = mail.dwMailID;
    title.setPlainText(mail.szTitle);
    sender.setText(shownName(mail.szSenderName));
    date.setText(localDateText(mail.tSendTime));
    // The date sizes itself to its text, so this must follow setText.
    date.setX(width() - date.width() - dateMargin);
    stateIcon.setVisible(!mail.boRead);
}

void mailpanel::showOpened() { stateIcon.setBgImage("mail_state2_h", "1"); }

}
