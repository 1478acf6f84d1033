#pragma once

#include "engine/network/wire.h"

struct stClientErrorMsg {
    static constexpr MsgId value{2, 247};
    Text<50> szErrorType;
    CountedText<> str;

    // Reports to the server's operators a fault that only the client can see.
    static void sendClientError(std::string_view title, std::string_view text);
};
static_assert(wire::length<stClientErrorMsg> == 62);
