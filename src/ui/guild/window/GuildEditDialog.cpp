#include "ui/guild/window/GuildEditDialog.h"

#include "engine/config/BdfManager.h"
#include "game/guild/OwnGuild.h"
#include "game/script/notice.h"

namespace guild {

GuildEditDialog::GuildEditDialog() : Q8Dialog("guildEditDialog") {
    onBack([this] { Close(); });
    constexpr std::size_t WORD_LIMIT = 300;
    constexpr int cancelButton = 5, saveButton = 6;
    edit.setMaxChar(WORD_LIMIT);
    edit.setFilter(true);
    if (preview) {
        preview->setWordWrap(true);
        preview->setShrink(true);
    }
    get<Q8Button>(cancelButton).onTap([this] { Close(); });
    get<Q8Button>(saveButton).onTap([this] { save(); });

    cover.setSize(stageWidth(), stageHeight());
    cover.setPosition(-(stageWidth() - width()) / 2, -(stageHeight() - height()) / 2);
    cover.onPurpose = "covered";
    listen(cover.touched, [](const Touch&) {}); // an empty panel takes touches only if it has a listener
    addChildAt(cover, 0);
}

void GuildEditDialog::onShow() { edit.setText(OwnGuild::getme().summary().myguildNotice); }

void GuildEditDialog::update() {
    if (preview && preview->text() != edit.text()) preview->setHtmlText(edit.text());
}

void GuildEditDialog::save() {
    constexpr int tooLongText = 84;
    edit.loseFocus(); // this replaces forbidden words
    if (!OwnGuild::getme().changeNotice(edit.text())) notice(text("system", tooLongText));
}

}
