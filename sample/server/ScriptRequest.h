#pragma once

#include "engine/runtime/text.h"

// A request of a client, "Name(arguments)", taken apart. A name may end in "()", and may carry the first arguments behind a comma.
//
//     text                 name               stem            arguments
//     Buy(2,5)             Buy                Buy             2,5
//     BZJ_Enter()(1)       BZJ_Enter()        BZJ_Enter       1
//     qiandaolingqu,5()    qiandaolingqu,5    qiandaolingqu   5
struct ScriptRequest {
    explicit ScriptRequest(std::string_view text);

    // The heads that its answer may have, the most exact first.
    std::array<std::string_view, 3> heads() const { return {text, name, stem}; }

    std::string text, name, stem;
    Fields<','> arguments{""};
};
