/*
 * Shows a poster whose tap opens a web page, if one was given, and then closes the dialog.
 */
#include "ui/login/AdvertisementDialog.h"

#include "engine/runtime/Window.h"

namespace login {

AdvertisementDialog::AdvertisementDialog()
    : Q8Dialog("addialog"), picture(AssetManager::getme().loadNow("assets/icon/picture/ad_qmfl_1.jpg").texture()) {
    onBack([this] { Close(); });
    setLocation(centred);
    poster.addChild(picture);
    poster.onTap([this] {
        if (!updataUrl.empty()) Window::getme().browse(updataUrl);
        Close();
    });
}

void AdvertisementDialog::Adshow(std::string url) {
    // Without the picture there is nothing to show or tap, so the dialog doesn't open.
    if (!picture.texture()) return Close();
    updataUrl = std::move(url);
    show();
}

}
