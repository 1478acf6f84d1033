#pragma once

#include "engine/runtime/text.h"

// A client's request, "Name(arguments)", split into its parts.
//
//     text                 name               stem            arguments
//     Buy(2,5)             Buy                Buy             2,5
//     BZJ_Enter()(1)       BZJ_Enter()        BZJ_Enter       1
//     qiandaolingqu,5()    qiandaolingqu,5    qiandaolingqu   5
struct ScriptRequest {
    explicit ScriptRequest(std::string_view text);

    // The names under which its answer is looked up, the most exact first.
    std::array<std::string_view, 3> heads() const { return {text, name, stem}; }

    std::string text, name, stem;
    Fields<','> arguments{""};
};
