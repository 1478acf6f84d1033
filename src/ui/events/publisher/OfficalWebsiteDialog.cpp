/*
 * A poster over a dark backdrop that opens a web page when tapped. The address comes from
 * `activityPage` until code 1 brings another.
 */
#include "ui/events/publisher/OfficalWebsiteDialog.h"

namespace events {

OfficalWebsiteDialog::OfficalWebsiteDialog() : Q8Dialog("guanwang"), page(activityPage()) {
    addChildAt(backdrop, 0);
    poster.addChildAt(picture, 0);
    pictureFile.show(picture, AssetManager::getme().loadPicture("assets/icon/picture/publisher_large.jpg"), "publisher_large");
    poster.onTap([this] { openPublisherPage(page); });
    onCode(1, &OfficalWebsiteDialog::present);
}

void OfficalWebsiteDialog::onShow() {
    backdrop.setSize(stageWidth(), stageHeight());
    // The stage's corner in the dialog's own coordinates, so the backdrop covers the stage
    // wherever the dialog stands.
    backdrop.setPosition(toLocal({}));
}

void OfficalWebsiteDialog::present(const Json& data) {
    page = data.text("Website");
    get<Q8Label>(7).setText(data.text("title"));
    show();
}

}
