#include "pack/writePack.h"

#include "engine/runtime/codepage.h"
#include "engine/runtime/compression.h"

#include <pugixml.hpp>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace {

void append(Bytes& to, const auto& bytes) { to.insert(to.end(), bytes.begin(), bytes.end()); }

void number(Bytes& to, std::size_t value) {
    for (int shift = 0; shift < 32; shift += 8) to.push_back(u8(value >> shift));
}

std::string describe(const std::vector<PackedPicture>& pictures) {
    pugi::xml_document document;
    pugi::xml_node atlas = document.append_child("atlas");
    for (const auto& [name, place, frame] : pictures) {
        pugi::xml_node node = atlas.append_child("picture");
        const auto set = [&](const char* key, float value) { node.append_attribute(key) = int(value); };
        node.append_attribute("name") = name.c_str();
        set("x", place.x), set("y", place.y), set("width", place.width), set("height", place.height);
        if (frame == Rect{0, 0, place.width, place.height}) continue;
        set("frameX", frame.x), set("frameY", frame.y), set("frameWidth", frame.width), set("frameHeight", frame.height);
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return text.str();
}

Bytes body(const PackSource& source) {
    if (source.alone) {
        const Drawing& drawing = source.drawings.at(0);
        if (std::max(drawing.width, drawing.height) > AstcTexture::largest)
            throw std::runtime_error(drawing.name + " is too large");
        return encodeAstc(drawing.width, drawing.height, drawing.pixels);
    }
    const Atlas atlas = makeAtlas(source.drawings);
    const std::string text = describe(atlas.pictures);
    const Bytes description = deflate(asBytes(text));
    const Bytes texture = encodeAstc(atlas.width, atlas.height, atlas.pixels);
    Bytes out{1, 0};
    number(out, description.size());
    append(out, description);
    number(out, texture.size());
    append(out, texture);
    return out;
}

}

Bytes writePack(const std::vector<PackSource>& sources) {
    constexpr std::size_t directory = 8, nameSize = 32, row = nameSize + 4;
    Bytes head, bodies;
    append(head, std::string_view{"VNF\1"});
    number(head, sources.size());
    for (const PackSource& source : sources) {
        std::string name = toGB2312(source.name + ".astc");
        if (name.size() > nameSize) throw std::runtime_error(source.name + ": the name is too long for a pack");
        name.resize(nameSize);
        append(head, name);
        number(head, directory + sources.size() * row + bodies.size());
        append(bodies, body(source));
    }
    append(head, bodies);
    return deflate(head);
}
