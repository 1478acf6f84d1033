#pragma once

// What development builds can do and players' builds can't. Only development.cpp is compiled differently for the two, so for the
// players' program, the tests build one more file and link once more.
namespace development {

extern const bool isOn; // developers' screens and commands, the log on the console, and named boxes for missing pictures

// What the login form holds at first. The password is also used for an account that is typed as "account@zone@true zone". In players'
// builds both are empty.
extern const char* const account;
extern const char* const password;

}
