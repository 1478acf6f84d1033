/*
 * Wraps mark-up in a font tag that carries the colour as six hex digits.
 */
#include "engine/component/Ink.h"

#include <cstdio>

std::string Ink::operator()(std::string_view markup) const {
    char tag[sizeof "<font color='#rrggbb'>"];
    std::snprintf(tag, sizeof tag, "<font color='#%06x'>", rgb & 0xFFFFFF);
    return tag + std::string{markup} + "</font>";
}
