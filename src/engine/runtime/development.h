#pragma once

// What differs between development builds and players' builds. Only development.cpp is compiled differently, so test `isOn`
// instead of using #ifdef.
namespace development {

extern const bool isOn;

// What the login form contains if no account is saved. Empty in players' builds.
extern const char* const account;
extern const char* const password;

}
