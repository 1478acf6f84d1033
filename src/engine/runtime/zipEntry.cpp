#include "engine/runtime/zipEntry.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

Bytes readZipEntry(zip* archive, u64 entry, u64 size) {
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> stream{zip_fopen_index(archive, entry, 0), zip_fclose};
    Bytes bytes(size + 1); // one byte more, because the library checks an entry when it is read past its end
    if (!stream || zip_fread(stream.get(), bytes.data(), bytes.size()) != zip_int64_t(size) ||
        zip_fread(stream.get(), &bytes.back(), 1) != 0)
        throw std::runtime_error("an entry is damaged");
    bytes.pop_back();
    return bytes;
}
