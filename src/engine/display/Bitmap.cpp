/*
 * Decodes PNG and JPEG files into premultiplied RGBA bitmaps and encodes a bitmap as an opaque
 * PNG. The first bytes of a file choose the decoder: a PNG signature leads to libpng, and
 * everything else is tried as a JPEG. Both decoders check the size from the file's header before
 * they allocate pixels, and a failure in either reaches the caller of `decode` as a runtime_error.
 */
#include "engine/display/Bitmap.h"

#include <csetjmp>
#include <cstdio>
#include <memory>
#include <stdexcept>

#include <jpeglib.h>
#include <png.h>

namespace {

Bitmap sized(unsigned width, unsigned height) {
    constexpr unsigned largest = 4096;
    // The file's header alone sets these numbers, so the check comes before the allocation. The
    // largest bitmap takes 4096 * 4096 * 4 bytes, which is 64 MiB.
    if (width > largest || height > largest) throw std::runtime_error("a picture that is far too large");
    return {int(width), int(height)};
}

Bitmap decodePng(std::span<const u8> file) {
    png_image image{.version = PNG_IMAGE_VERSION};
    const std::unique_ptr<png_image, decltype(&png_image_free)> open{&image, png_image_free};
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) throw std::runtime_error(image.message);
    image.format = PNG_FORMAT_RGBA;
    Bitmap bitmap = sized(image.width, image.height);
    if (!png_image_finish_read(&image, nullptr, bitmap.pixels.data(), 0, nullptr)) throw std::runtime_error(image.message);
    // libpng's simplified API delivers straight alpha, so the colours are multiplied here. Adding
    // 127 rounds to the nearest value: 200 at alpha 128 gives (25600 + 127) / 255 = 100. Opaque
    // pixels would not change and are skipped.
    for (std::size_t i = 0; i < bitmap.pixels.size(); i += 4)
        if (u8* pixel = &bitmap.pixels[i]; pixel[3] != 255)
            for (int part = 0; part < 3; ++part) pixel[part] = u8((pixel[part] * pixel[3] + 127) / 255);
    return bitmap;
}

// If the library fails, it calls longjmp, which skips the destructors of local variables. So `read` uses members instead.
struct JpegReader {
    // Zeroed, so that the destructor can run even if creating the decompressor fails.
    jpeg_decompress_struct jpeg{};
    jpeg_error_mgr errors{};
    std::jmp_buf failed;
    Bitmap bitmap;

    ~JpegReader() { jpeg_destroy_decompress(&jpeg); }

    bool read(std::span<const u8> file) {
        jpeg.client_data = this;
        jpeg.err = jpeg_std_error(&errors);
        errors.error_exit = [](j_common_ptr of) { std::longjmp(static_cast<JpegReader*>(of->client_data)->failed, 1); };
        errors.output_message = [](j_common_ptr) {};
        // This must come before the first library call that can fail, because `error_exit` jumps
        // back to here. The error handler and `client_data` are set even earlier, and
        // jpeg_create_decompress keeps both.
        if (setjmp(failed)) return false;
        jpeg_create_decompress(&jpeg);
        jpeg_mem_src(&jpeg, file.data(), file.size());
        jpeg_read_header(&jpeg, true);
        bitmap = sized(jpeg.image_width, jpeg.image_height);
        jpeg.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&jpeg);
        for (int y = 0; y < bitmap.height; ++y) {
            u8* row = bitmap.at(0, y);
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
        return true;
    }
};

}

Bitmap Bitmap::decode(std::span<const u8> file) {
    if (asText(file).starts_with("\x89PNG")) return decodePng(file);
    JpegReader reader;
    if (!reader.read(file)) throw std::runtime_error("neither a PNG nor a sound JPEG picture");
    return std::move(reader.bitmap);
}

Bytes Bitmap::png() const {
    Bytes colours;
    colours.reserve(pixels.size());
    // Copies three of four bytes. The colours are already premultiplied, so dropping alpha gives
    // the look on black.
    for (std::size_t i = 0; i < pixels.size(); i += 4) colours.insert(colours.end(), &pixels[i], &pixels[i + 3]);
    png_image image{.version = PNG_IMAGE_VERSION, .width = unsigned(width), .height = unsigned(height), .format = PNG_FORMAT_RGB};
    // An upper bound for the buffer. The write call replaces it with the real length, to which the
    // file is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, colours.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    file.resize(size);
    return file;
}
