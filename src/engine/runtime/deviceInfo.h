#pragma once

#include "engine/runtime/types.h"

#include <string>

// What a phone tells of itself, through its device extension. Where there is no such thing, each function answers as its line says, or
// else with an empty text, 0 or false, and asks nobody. Android's are all those below `Width`.
namespace deviceInfo {

// The package's own. It may differ from the build's, since channels sell the game under other ids; a desktop has the build's.
std::string getAppID();
std::string getBundleInfo(const std::string& key); // an entry of the package's manifest

std::string getDeviceid();     // a desktop: "context is null"
std::string getDeviceModel();  // not iOS: "device is not ios"
bool hasNotch();               // the one phone model that cuts into the game's screen
std::string getDeviceToken();  // iOS: for push messages
std::string getADIdentifier(); // for advertisers
std::string getIDFV();         // for the game's maker
std::string getDeviceBuildVersion();
std::string getDevicePower(); // a desktop: "context is null"
u32 getSystemTime();
bool getDeviceMute();
void getNetworkStatus(const std::string& host); // not needed: "networkstatus" comes unasked
void onResume();                                // tells it that the player has come back to the game

int Width(); // of the whole screen, in pixels
int Height();
int immersiveWidth(); // of what is left beside the system's bars
int immersiveHeight();
bool isImmersiveModeSupported();
bool immersiveMode(bool sticky = true);
bool leanMode();
bool showSystemUI();
bool showUnderSystemUI();

}
