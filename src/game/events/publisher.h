#pragma once

#include <string>
#include <string_view>

// The publisher's web pages, whose addresses contain the player's name and ids. All values in them are percent-encoded.
namespace events {

std::string publisherAddress(std::string_view page); // the address of a page, with channel, role name, role id and user id
std::string shareLink(std::string_view page);        // with channel, role name in Base64 and role id

std::string activityPage(); // on the publisher's portal; empty if the build settings name none

// Opens `publisherAddress(page)`, inside the game where the device can do that. False for an empty page, and for one that is neither
// http nor https. A dialog that opens a page must close that page when the dialog is hidden or closed.
bool openPublisherPage(std::string_view page);
void closePublisherPage(); // does nothing when there is none

}
