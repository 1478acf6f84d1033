#pragma once

#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"

// Opens the data folders of this version and of the installation. Before that, it takes over the player's files from other
// versions, and deletes those versions' folders.
std::unique_ptr<Files> openUserFiles(const std::filesystem::path& assets, const std::filesystem::path& documents,
                                     std::string_view version = SystemUtil::applicationVersion);

// Opens a folder that the player has named, for all data. Throws if it contains something else, since the client deletes folders in it.
std::unique_ptr<Files> openGivenFolder(const std::filesystem::path& assets, const std::filesystem::path& data);

// A random id by which servers recognise this installation. It is made once, and contains nothing about the machine.
std::string installationId();
