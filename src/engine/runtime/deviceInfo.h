#pragma once

#include "engine/runtime/types.h"

#include <string>

// Facts about a phone, from its device extension. On other systems, a function returns an empty text, 0 or false, unless its
// comment names another value.
namespace deviceInfo {

// The package's id. An app store may have changed it. On a desktop, it is the build's id.
std::string getAppID();
std::string getBundleInfo(const std::string& key); // an entry of the package's manifest

std::string getDeviceid();    // a desktop: "context is null"
std::string getDeviceModel(); // not iOS: "device is not ios"
bool hasNotch();              // true for only one phone model
std::string getDeviceToken(); // iOS: for push messages
std::string getADIdentifier();
std::string getIDFV(); // the device's id for the game's maker
std::string getDeviceBuildVersion();
std::string getDevicePower(); // a desktop: "context is null"
u32 getSystemTime();
bool getDeviceMute();
void getNetworkStatus(const std::string& host); // unused; the extension sends "networkstatus" without it
void onResume();

// Only for Android.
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
