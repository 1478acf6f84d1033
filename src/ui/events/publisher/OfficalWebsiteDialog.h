#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/events/publisher.h"

namespace events {

// A poster. A tap on it opens the publisher's activity page.
class OfficalWebsiteDialog final : public Q8Dialog {
public:
    OfficalWebsiteDialog();

private:
    void onShow() override;
    void onHide() override { closePublisherPage(); }
    void onClose() override { closePublisherPage(); }
    void present(const Json&);

    Q8Panel& poster = get<Q8Panel>(1);
    Box backdrop{stageWidth(), stageHeight(), Colour{0}, 0.7f};
    Image picture;
    LateTexture pictureFile;
    std::string page;
};

}
