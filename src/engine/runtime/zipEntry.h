#pragma once

#include "engine/runtime/types.h"

struct zip;

// Returns the bytes of an archive's entry, which has this size. Throws if it is damaged.
Bytes readZipEntry(zip* archive, u64 entry, u64 size);
