#pragma once

#include "engine/component/Q8Dialog.h"

namespace login {

// The notice of the day, in front of the login screen.
class noticedialog final : public Q8Dialog, public One<noticedialog> {
public:
    noticedialog();
    static void setNotice(const std::string& markup); // shows only the first notice of a run

private:
    Q8Label words;
};

}
