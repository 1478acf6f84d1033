#include "Robot.h"
#include "engine/display/TextField.h"
#include "game/map/MapView.h"

#include <fmt/ranges.h>

namespace {

// A name plate contains the name first, then the guild and the mark of an enemy guild.
std::vector<std::string> textsOfPlate(const DisplayObject& plate) {
    std::vector<std::string> texts;
    if (const auto* lines = dynamic_cast<const Container*>(&plate); lines && lines->visible())
        for (const DisplayObject* line : lines->children())
            if (const auto* field = dynamic_cast<const TextField*>(line)) texts.push_back(field->text());
    return texts;
}

std::string guildPlateNow(Words& words) {
    const std::string name = words.word("a player's name");
    if (const MapView* map = MapView::live())
        for (const DisplayObject* plate : map->BaseCreatureName.children()) {
            const std::vector<std::string> texts = textsOfPlate(*plate);
            if (texts.empty() || texts.front() != name) continue;
            return texts.size() == 1 ? "none" : fmt::format("{}", fmt::join(texts.begin() + 1, texts.end(), " "));
        }
    throw std::runtime_error(name + " is not in sight");
}

const Value guildValues[]{{"guildplate", guildPlateNow}};

}
