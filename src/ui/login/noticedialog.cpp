/*
 * Shows one notice over the login screen and closes it on a button, on back, or once the progress
 * goes beyond PROG_SELCHAR. setNotice is the way in: it fills the dialog and shows it, unless
 * NoticeMemory has already noted an earlier notice.
 */
#include "ui/login/noticedialog.h"

#include "engine/component/Q8TouchSheet.h"
#include "game/login/Session.h"

namespace login {

namespace {

struct NoticeMemory : One<NoticeMemory, Lifetime::run> {
    bool haveshowed = false;
};

}

noticedialog::noticedialog() : Q8Dialog("notice") {
    onBack([this] { Close(); });
    for (const int button : {1, 2}) get<Q8Button>(button).onTap([this] { Close(); });
    listen(touched, [](const Touch&) {}); // so that taps on the text don't reach the login screen
    listen(Session::getme().progressChanged, [this](Progress now) {
        if (now > PROG_SELCHAR) Close();
    });

    words.setWidth(740);
    words.wrap("topleft").setFontsize(28);
    words.setLeading(10);
    words.setTextColor(Colour{0xFFFFFF});
}

void noticedialog::setNotice(const std::string& markup) {
    // The test for an empty text comes first, so that an empty notice doesn't use up the one
    // showing of the run.
    if (markup.empty() || std::exchange(NoticeMemory::getme().haveshowed, true)) return;
    noticedialog& me = getme();
    me.words.setText(markup);
    me.get<Q8TouchSheet>(3).addChild(me.words);
    me.show();
}

}
