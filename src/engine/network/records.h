/*
 * Defines the message that reports a client error.
 */
#pragma once

#include "engine/network/wire.h"

struct stClientErrorMsg {
    static constexpr MsgId value{2, 247};
    Text<50> szErrorType;
    CountedText<> str;

    static void sendClientError(std::string_view title, std::string_view text);
};
/* 8 for the head, 50, and 4 for the count. */
static_assert(wire::length<stClientErrorMsg> == 62);
