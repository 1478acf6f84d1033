// tojpeg PICTURE.png OUT.jpg

#include "engine/runtime/Files.h"
#include "pack/readPicture.h"
#include "packmap/mapFiles.h"

#include <iostream>

int main(int count, char** words) try {
    if (count != 3) throw std::invalid_argument("usage: tojpeg PICTURE.png OUT.jpg");
    const std::filesystem::path out = std::filesystem::absolute(words[2]);
    return DataFolder{out.parent_path()}.write(out.filename().string(), jpegFile(readPicture(words[1]), 1)) ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "tojpeg: " << error.what() << '\n';
    return 1;
}
