#pragma once

#include "game/creatures/MainPlayer.h"
#include "game/scene/marks.h"

// What is written above a creature.
class NamePlate {
public:
    struct Contents {
        std::string_view name;
        Colour colour;
        float size = 16;
        Point at; // the middle of the name, from the draw point
        std::string_view guild;
        bool enemyGuild = false;
        TextureRef relation;   // left of the name
        TextureRef icon;       // above the highest line
        float iconOverlap = 0; // how far the icon's empty lower edge covers that line
    };

    explicit NamePlate(bool foremost);
    void write(const Contents&);
    float top() const { return topmost; } // from the draw point
    void setVisible(bool on) { labels.setVisible(on), pictures.setVisible(on); }
    void setPosition(Point drawPoint) { labels.setPosition(drawPoint), pictures.setPosition(drawPoint); }

private:
    void place(std::unique_ptr<TextField>&, std::string_view text, Colour, Point at);
    void place(Image&, const TextureRef&, Point at, Alignment);

    Container labels, pictures;
    TextField name;
    std::unique_ptr<TextField> guild, enemy;
    Image relation, icon;
    float topmost = 0;
};

// The colour of a player's or hero's name, as the main player sees it. `before`: its present colour, which some battles keep.
Colour nameColourOf(const Player&, const MainPlayer&, Colour before);
std::string_view relationMarkOf(const Player&, const MainPlayer&); // a picture's name; empty: none
