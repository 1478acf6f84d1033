#pragma once

#include "engine/runtime/types.h"

struct zip;

// Returns the bytes of an archive's entry. `size` is its size when unpacked. Throws if the entry is damaged.
Bytes readZipEntry(zip* archive, u64 entry, u64 size);
