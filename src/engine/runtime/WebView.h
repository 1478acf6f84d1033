#pragma once

#include "engine/runtime/Signal.h"

#include <string>

// A phone's web view, shown over the game. This base class shows nothing.
class WebView {
public:
    virtual ~WebView() = default; // closes the page

    virtual void loadURL(const std::string&) {}
    virtual void stop() {}
    virtual void reload() {}
    virtual void historyBack() {}
    virtual void historyForward() {}

    virtual void setViewPort(int /*x*/, int /*y*/, int /*width*/, int /*height*/) {} // pixels of the window
    virtual void attach() {}                                                         // shows it on the screen
    virtual void detach() {}

    Signal<> complete; // the page has loaded
};
