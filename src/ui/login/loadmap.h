#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ProgressBar.h"

namespace login {

// Covers the stage while a map loads, and shows the progress and a tip.
class loadmap final : public Q8Dialog, public One<loadmap> {
public:
    loadmap();

    void startloading();
    void stoploading() { hide(); }

private:
    void setValue(std::string_view head, float share);
    void onShow() override;
    void onHide() override;

    Q8ProgressBar& bar = get<Q8ProgressBar>(2);
    Q8Label& percentage = get<Q8Label>(3);
    Q8Panel& runner = get<Q8Panel>(4);
    Timer stride;
};

}
