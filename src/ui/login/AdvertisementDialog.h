#pragma once

#include "engine/component/Q8Dialog.h"

namespace login {

// A poster in front of the login screen. A tap closes it.
class AdvertisementDialog final : public Q8Dialog, public One<AdvertisementDialog> {
public:
    AdvertisementDialog();
    void Adshow(std::string url = ""); // the web page that the tap opens

private:
    Q8Panel& poster = get<Q8Panel>(1);
    Image picture;
    std::string updataUrl;
};

}
