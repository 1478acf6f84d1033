/*
 * Draws frames as textured quads with OpenGL ES and keeps pictures, letters and ASTC blocks in
 * array textures, one for each store in use. A store's number is also its texture unit, and its
 * texture stays bound there, so `draw` binds nothing. Pages must be reserved before pixels are
 * uploaded into them. While the window is minimised on a device other than a desktop, reservations
 * and uploads are skipped; on return, `install` replaces the whole object and has glyphs and
 * pictures supplied again.
 */
#include "engine/display/GlGraphics.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Glyphs.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/Window.h"

#include <GLES3/gl32.h>

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <string>

namespace {

// `scale` is (2 / width, -2 / height), which maps window pixels with y downwards to clip space. In
// a window 800 wide, x = 400 becomes 400 * 2 / 800 - 1 = 0, and y = 0 becomes 1, the top edge.
constexpr const char* vertexShader = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 look; // page, kind, grey
uniform vec2 scale;                // from window pixels
out vec2 from;
out vec4 tint;
out vec3 how;
void main() {
    gl_Position = vec4(position * scale + vec2(-1, 1), 0, 1);
    from = place;
    tint = colour;
    how = vec3(look.xy, look.z / 255.0);
}
)";

// Pages from 128 on lie in `blocks`, so page 130 is its layer 2. The smoothless kind snaps to the
// centre of a texel, where linear filtering has nothing to mix. Letters have one channel, which is
// spread to all four, and shapes use only the picture's alpha, so both take their colour from the
// tint. The grey mix leaves alpha alone, and its weights add up to 1, so the colour stays
// premultiplied.
constexpr const char* fragmentShader = R"(
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray pictures;
uniform sampler2DArray letters;
in vec2 from;
in vec4 tint;
in vec3 how; // page, kind, grey
out vec4 colour;
const float smoothless = 1.0, letter = 2.0, shape = 3.0, pageSize = 2048.0, firstBlockPage = 128.0;
#ifdef BLOCKS
uniform sampler2DArray blocks;
#endif
vec4 picture(vec2 at, float page) {
#ifdef BLOCKS
    if (round(page) >= firstBlockPage) return textureLod(blocks, vec3(at, page - firstBlockPage), 0.0);
#endif
    return textureLod(pictures, vec3(at, page), 0.0);
}
void main() {
    float page = how.x, kind = round(how.y);
    if (kind == letter) {
        colour = textureLod(letters, vec3(from, page), 0.0).rrrr;
    } else {
        vec2 at = kind == smoothless ? (floor(from * pageSize) + 0.5) / pageSize : from;
        colour = picture(at, page);
        if (kind == shape) colour = colour.aaaa;
    }
    colour *= tint;
    colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.299, 0.587, 0.114))), how.z);
}
)";
// The shader text repeats these numbers as literals. A change on the C++ side alone stops the
// build here.
static_assert(Vertex::sharp == 1 && Vertex::letter == 2 && Vertex::shape == 3 && Graphics::pageSize(Graphics::pictures) == 2048 &&
              Graphics::firstBlockPage == 128);

// `withBlocks` adds the code for the store `blocks`. It is left out if it isn't needed, because it slows down a software rasteriser.
unsigned compile(unsigned kind, const char* text, bool withBlocks) {
    const unsigned shader = glCreateShader(kind);
    // The version must be the first line of a shader, so the define can only be put between it and
    // the text.
    const char* parts[] = {"#version 300 es\n", withBlocks ? "#define BLOCKS\n" : "", text};
    glShaderSource(shader, int(std::size(parts)), parts, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        std::string why(2000, '\0');
        glGetShaderInfoLog(shader, int(why.size()), nullptr, why.data());
        throw std::runtime_error("a shader does not compile: " + why);
    }
    return shader;
}

// The function that copies pages of ASTC blocks. Null if the device lacks it.
void* blockCopier() {
    // Without ASTC support there are no compressed pages to copy. Otherwise either extension will
    // do, as both offer the same function.
    if (!Window::graphicsHas("GL_KHR_texture_compression_astc_ldr")) return nullptr;
    void* const found = Window::graphicsFunction("GL_EXT_copy_image", "glCopyImageSubDataEXT");
    return found ? found : Window::graphicsFunction("GL_OES_copy_image", "glCopyImageSubDataOES");
}

}

void GlGraphics::install() {
    Client& client = Client::current();
    // Read before the release below, which destroys the object that holds it.
    const Store storeOfBlocks = Graphics::getme().storeOfBlocks;
    client.release<Graphics>(); // first: the old object's destructor would delete new textures that have the same numbers
    Graphics& graphics = client.put<Graphics>(std::make_unique<GlGraphics>(storeOfBlocks));
    // The new textures need as many pages as the old ones before anything is uploaded to them, so
    // this precedes the glyphs and pictures.
    if (const PicturePages* pages = PicturePages::live())
        for (const Store store : {pictures, storeOfBlocks}) graphics.reserve(store, pages->count(store));
    if (Glyphs* glyphs = Glyphs::live()) glyphs->start();
    if (AssetManager* assets = AssetManager::live()) assets->restoreTextures();
}

GlGraphics::GlGraphics(Store forBlocks) : copyImage(reinterpret_cast<decltype(copyImage)>(blockCopier())) {
    storeOfBlocks = forBlocks;

    program = glCreateProgram();
    for (const unsigned shader :
         {compile(GL_VERTEX_SHADER, vertexShader, false), compile(GL_FRAGMENT_SHADER, fragmentShader, storeOfBlocks == blocks)}) {
        glAttachShader(program, shader);
        // This only marks the shader for deletion. It lives on while it is attached to the
        // program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    glUseProgram(program);
    glUniform1i(glGetUniformLocation(program, "pictures"), pictures);
    glUniform1i(glGetUniformLocation(program, "letters"), letters);
    // If the shader was compiled without `blocks`, the location is -1, and OpenGL ignores the
    // call.
    glUniform1i(glGetUniformLocation(program, "blocks"), blocks);
    scale = glGetUniformLocation(program, "scale");

    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertices);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    const auto field = [](unsigned index, int count, unsigned type, bool normalised, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, normalised, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    // The indices match the `layout` numbers in the vertex shader. Colour bytes are normalised to
    // 0..1, while page, kind and grey arrive as plain numbers from 0 to 255.
    field(0, 2, GL_FLOAT, false, offsetof(Vertex, x));
    field(1, 2, GL_FLOAT, false, offsetof(Vertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, colour));
    field(3, 4, GL_UNSIGNED_BYTE, false, offsetof(Vertex, page));
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);

    if (std::string_view{reinterpret_cast<const char*>(glGetString(GL_RENDERER))}.starts_with("llvmpipe"))
        multiDraw =
            reinterpret_cast<decltype(multiDraw)>(Window::graphicsFunction("GL_EXT_multi_draw_arrays", "glMultiDrawElementsEXT"));

    glEnable(GL_BLEND);
    // Blending for premultiplied colours. A quad with alpha 0 but non-zero colour keeps the
    // background whole and adds to it, which is how `Colour::premultiplied` makes additive drawing
    // work.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Letters take one byte a pixel, and their rows have no padding. With the default of 4, a row
    // of 5 pixels would be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    resize(letters, 1);
    if (storeOfBlocks == blocks) resize(blocks, 1);
    // As many pages as the first screens need, because adding pages later is slow.
    resize(pictures, storeOfBlocks == pictures ? 2 : 1);
}

GlGraphics::~GlGraphics() {
    for (const Array& array : arrays) glDeleteTextures(1, &array.texture);
    glDeleteBuffers(1, &vertices);
    glDeleteBuffers(1, &indices);
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteProgram(program);
}

bool GlGraphics::missesChange() {
    const auto isAway = [] { return !SystemUtil::isDesktop() && Window::getme().isMinimised(); };
    if (!isAway()) return false;
    // Starts one watcher, however many changes are missed. The caller may then drop its change,
    // because `install` builds everything anew.
    if (!onReturn.running())
        onReturn = scope.everyFrame([isAway] {
            if (!isAway()) install();
        });
    return true;
}

// Adds pages two at a time, because each change copies all pages.
bool GlGraphics::reserve(Store store, int pages) {
    if (missesChange()) return true;
    constexpr int step = 2;
    // Rounds up to an even number, at least 2: 3 pages give (3 + 1) / 2 * 2 = 4. If more than
    // `wanted` are present, the array shrinks.
    const int present = arrays[store].pages, wanted = std::max(pages + step - 1, step) / step * step;
    if (pages <= present && present <= wanted) return true;
    // If the rounded size can't be had, the present pages may still be enough. Otherwise the exact
    // number is tried, such as 3 after 4 has failed.
    return resize(store, wanted) || pages <= present || resize(store, pages);
}

bool GlGraphics::resize(Store store, int pages) {
    Array& array = arrays[store];
    const int size = pageSize(store);
    unsigned made = 0;
    glGenTextures(1, &made);
    glActiveTexture(GL_TEXTURE0 + store);
    glBindTexture(GL_TEXTURE_2D_ARRAY, made);
    glGetError(); // clears an earlier error
    const unsigned format = keepsBlocks(store) ? GL_COMPRESSED_RGBA_ASTC_4x4 : store == letters ? GL_R8 : GL_RGBA8;
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, format, size, size, pages);
    if (glGetError() != GL_NO_ERROR) {
        glDeleteTextures(1, &made);
        // The old texture and its entry are untouched, so binding it again lets drawing go on as
        // before.
        glBindTexture(GL_TEXTURE_2D_ARRAY, array.texture);
        return false;
    }
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Copies before the old texture is deleted. The minimum covers both directions: growing keeps
    // all old pages, and shrinking drops the last ones.
    copyPages(store, made, std::min(array.pages, pages));
    glDeleteTextures(1, &array.texture);
    array = {made, pages};
    return true;
}

void GlGraphics::copyPages(Store store, unsigned into, int pages) const {
    if (pages == 0) return;
    const Array& array = arrays[store];
    const int size = pageSize(store);
    // Compressed pages can't be attached to a framebuffer, so they need the copy function from the
    // extension.
    if (keepsBlocks(store))
        return copyImage(array.texture, GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, into, GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, size, size,
                         pages);

    unsigned reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    for (int page = 0; page < pages; ++page) {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, array.texture, 0, page);
        // Reads from the framebuffer and writes to the texture bound to the active unit. `resize`
        // has just bound the new one there, so `into` isn't needed on this path.
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, size, size);
    }
    // Back to the window's framebuffer, from which `picture` reads.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &reader);
}

void GlGraphics::upload(Store store, int page, int x, int y, int width, int height, std::span<const std::uint8_t> pixels) {
    const int bytes = width * height * bytesAPixel(store);
    // Too short a span is ignored as a whole, because OpenGL would read past its end.
    if (std::ssize(pixels) < bytes || missesChange()) return;
    pagesChanged = true;
    glActiveTexture(GL_TEXTURE0 + store);
    if (keepsBlocks(store))
        return glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, page, width, height, 1, GL_COMPRESSED_RGBA_ASTC_4x4, bytes,
                                         pixels.data());
    // Declared outside the branch because `pixels` may point into it until the upload below.
    Bitmap decoded;
    // Reached only if the texture doesn't hold compressed blocks, so they are unpacked to RGBA
    // first.
    if (store == blocks) {
        decoded = decoder.decode({.width = width, .height = height, .blocks = pixels.first(std::size_t(bytes))});
        pixels = decoded.pixels;
    }
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, page, width, height, 1, store == letters ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.data());
}

void GlGraphics::draw(int width, int height, std::span<const Vertex> quads) {
    glViewport(0, 0, width, height);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    drawCalls = 0;
    if (quads.empty()) return;

    const std::size_t count = quads.size() / 4;
    if (count > indexed) {
        // Grows at least twofold, so that a slowly rising number of quads rarely rebuilds the
        // buffer. The indices depend only on the number of quads and are kept between frames.
        indexed = std::max(count, indexed * 2);
        std::vector<std::uint32_t> order;
        order.reserve(indexed * 6);
        // Each quad becomes two triangles that share the edge between corners 1 and 2. The second
        // quad gets 4, 5, 6 and 6, 5, 7.
        for (std::uint32_t corner = 0; corner < indexed * 4; corner += 4)
            for (const std::uint32_t i : {0, 1, 2, 2, 1, 3}) order.push_back(corner + i);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ptrdiff_t(order.size() * sizeof order[0]), order.data(), GL_STATIC_DRAW);
    }
    glBufferData(GL_ARRAY_BUFFER, std::ptrdiff_t(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
    glUniform2f(scale, 2 / float(width), -2 / float(height));
    if (multiDraw) drawInRuns(count);
    else glDrawElements(GL_TRIANGLES, int(count * 6), GL_UNSIGNED_INT, nullptr);
    drawCalls = 1;
}

// A software rasteriser draws quads much faster than other triangles. It recognises them only if the shader has no `flat` values,
// and in runs of at most 1023 indices.
void GlGraphics::drawInRuns(std::size_t quads) {
    // 170 whole quads, or 1020 indices. 400 quads make runs of 170, 170 and 60.
    constexpr std::size_t run = 1023 / 6;
    runCounts.clear();
    runStarts.clear();
    for (std::size_t first = 0; first < quads; first += run) {
        runCounts.push_back(int(std::min(run, quads - first) * 6));
        // With a bound index buffer, the pointer is a byte offset: the second run starts at 170 *
        // 6 * 4 = 4080.
        runStarts.push_back(reinterpret_cast<const void*>(first * 6 * sizeof(std::uint32_t)));
    }
    multiDraw(GL_TRIANGLES, runCounts.data(), GL_UNSIGNED_INT, runStarts.data(), int(runCounts.size()));
}

void GlGraphics::finish() { glFinish(); }

std::vector<std::uint8_t> GlGraphics::picture(int width, int height) {
    const std::size_t row = std::size_t(width) * 4;
    std::vector<std::uint8_t> pixels(row * std::size_t(height));
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Swaps rows from the outside in. With 5 rows, 0 and 4 change places, then 1 and 3, and the
    // middle one stays.
    for (std::size_t top = 0, bottom = std::size_t(height) - 1; top < bottom; ++top, --bottom) // the bottom row comes first
        std::swap_ranges(pixels.begin() + std::ptrdiff_t(top * row), pixels.begin() + std::ptrdiff_t((top + 1) * row),
                         pixels.begin() + std::ptrdiff_t(bottom * row));
    return pixels;
}
