#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/runtime/WebView.h"

namespace web {

// A web page above a toolbar. The wish's argument is the address. While the page is open, automatic walking and fighting pause.
class Q8StageWebView final : public Q8Dialog {
public:
    Q8StageWebView();

private:
    void onWish(const Wish&) override;
    void onClose() override;
    void addButton(Q8Button&, const char* skin, Point, std::function<void()> tapped);
    void navigate2Url(const std::string& address);

    const std::unique_ptr<WebView> page;
    Box bar;
    Q8Button backButton, forwardButton, reloadButton, closeButton;
};

}
