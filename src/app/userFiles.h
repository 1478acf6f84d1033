#pragma once

#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"

// Opens the folders of this version and of the installation, among the user's documents. Moves the player's files from other versions'
// folders to the installation's, and deletes those folders.
std::unique_ptr<Files> openUserFiles(const std::filesystem::path& assets, const std::filesystem::path& documents,
                                     std::string_view version = SystemUtil::applicationVersion);

// A random id, made once for an installation: servers can recognise the installation, and learn nothing about the machine.
std::string installationId();
