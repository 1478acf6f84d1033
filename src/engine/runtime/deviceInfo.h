#pragma once

#include "engine/runtime/types.h"

#include <string>

// Facts about a phone, from its device extension. Where the system has none, a function returns what the comment beside it says, or
// else an empty text, 0 or false. `Width` and all functions after it are for Android.
namespace deviceInfo {

// The package's id. It may differ from the build's, since app stores may use other ids; a desktop has the build's.
std::string getAppID();
std::string getBundleInfo(const std::string& key); // an entry of the package's manifest

std::string getDeviceid();     // a desktop: "context is null"
std::string getDeviceModel();  // not iOS: "device is not ios"
bool hasNotch();               // true for the one phone model whose notch covers a part of the game
std::string getDeviceToken();  // iOS: for push messages
std::string getADIdentifier(); // the device's id for advertisers
std::string getIDFV();         // the device's id for the game's maker
std::string getDeviceBuildVersion();
std::string getDevicePower(); // a desktop: "context is null"
u32 getSystemTime();
bool getDeviceMute();
void getNetworkStatus(const std::string& host); // unused: the event "networkstatus" is sent without it
void onResume();                                // tells the extension that the player is back in the game

int Width(); // of the whole screen, in pixels
int Height();
int immersiveWidth(); // of the screen without the system's bars
int immersiveHeight();
bool isImmersiveModeSupported();
bool immersiveMode(bool sticky = true);
bool leanMode();
bool showSystemUI();
bool showUnderSystemUI();

}
