#pragma once

#include "engine/runtime/types.h"

struct zip;

// The bytes of an archive's entry, which has this size. Throws when it is damaged.
Bytes readZipEntry(zip* archive, u64 entry, u64 size);
