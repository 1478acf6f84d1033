/*
 * Declares the call that makes the web page dialog known by name.
 */
#pragma once

namespace web {

void install();

}
