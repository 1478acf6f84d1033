/*
 * Lays out the texts and pictures above a creature and chooses the colour and the mark of a
 * player's name. `write` works upwards from the name: the guild a line higher, the enemy mark
 * beside it, the icon over the highest line, and at last `topmost` for whoever puts something
 * above the plate. Texts and pictures hang in two different map layers, so both containers have to
 * be moved and hidden together. The colour and the mark both ask the table of camps first.
 */
#include "game/scene/NamePlate.h"

#include "game/creatures/RelationNames.h"
#include "game/map/MapView.h"

namespace {

constexpr Colour white{0xFFFFFF}, green{0x33FF00}, grey{0x666666}, yellow{0xFFCC00}, red{0xFF0000}, blue{0x00CCFF};
constexpr Colour guildColour{0xFFFF66};
constexpr float lineHeight = 18, gap = 2;

// The colours of names in battles, for the camps from `first` to `last`: `own` in the main player's camp, `other` in another.
struct CampColours {
    int first, last;
    Colour own, other;
};
// Both ends of a range belong to it. In camps 10 and 11 `own` equals `other`, so these names look
// the same to everybody.
constexpr CampColours campColours[] = {{1, 2, blue, red}, {10, 10, blue, blue}, {11, 11, red, red}, {80, 100, green, red}};

const CampColours* coloursOfCamp(int camp) {
    const auto found = std::ranges::find_if(campColours, [&](const CampColours& c) { return camp >= c.first && camp <= c.last; });
    return found == std::end(campColours) ? nullptr : found;
}

}

NamePlate::NamePlate(bool foremost) {
    Container& layer = MapView::getme().BaseCreatureName;
    // Later children are drawn over earlier ones. An ordinary plate goes to the very back, a
    // foremost one in front of those already there.
    layer.addChildAt(labels, foremost ? layer.children().size() : 0);
    labels.addChild(name);
}

void NamePlate::write(const Contents& now) {
    writeInWorld(name, now.name, now.colour, now.size);
    name.setPosition(now.at);
    place(guild, now.guild, guildColour, now.at - Point{0, lineHeight});
    const Point top = guild ? guild->position() : now.at;
    const bool marksEnemy = guild && now.enemyGuild;
    // Stands to the right of the guild's middle. A guild text 61 wide gives round(30.5) + 2 + 8 =
    // 41.
    place(enemy, marksEnemy ? "敌" : "", red,
          top + Point{marksEnemy ? std::round(guild->textBounds().width / 2) + gap + 8 : 0, 0});

    // The name must have been written before, as its width is measured here. A name 60 wide puts
    // the picture's right edge 32 left of its middle.
    place(relation, now.relation, now.at - Point{now.relation ? name.textBounds().width / 2 + gap : 0, 0}, {1, 0.5f});
    // The point is the middle of the icon's lower edge. With the top line at -40 and an overlap of
    // 5 it lies at -40 + 5 - 9 - 2 = -46.
    place(icon, now.icon, top + Point{0, now.iconOverlap - lineHeight / 2 - gap}, {0.5f, 1});
    topmost = now.icon ? icon.y() : top.y - lineHeight / 2;
    // A plate without mark and icon thus adds nothing to the background layer.
    if (pictures.children().empty()) pictures.removeFromParent();
    else if (!pictures.parent()) MapView::getme().BaseCreatureNameBg.addChild(pictures);
}

void NamePlate::place(std::unique_ptr<TextField>& label, std::string_view text, Colour colour, Point at) {
    // Dropping the field also makes `guild` null, which `write` uses to tell whether there is a
    // guild line.
    if (text.empty()) return label.reset();
    if (!label) labels.addChild(*(label = std::make_unique<TextField>()));
    writeInWorld(*label, text, colour);
    label->setPosition(at);
}

void NamePlate::place(Image& image, const TextureRef& texture, Point at, Alignment which) {
    // The texture goes first, because the alignment needs the new picture's size.
    image.setTexture(texture);
    image.setPosition(at - Point{image.width() * which.x, image.height() * which.y});
    if (texture) pictures.addChild(image);
    else image.removeFromParent();
}

Colour nameColourOf(const Player& player, const MainPlayer& me, Colour before) {
    constexpr Colour byPkState[] = {grey, yellow, red};
    const bool self = player.isMainPlayer() || (player.isHero() && player.belongsToMainPlayer());
    const int camp = player.guildWarId();
    if (const CampColours* colours = coloursOfCamp(camp))
        return camp == me.guildWarId() || (self && colours->own == green) ? colours->own : colours->other;
    // A camp without a row, such as 5, ignores the state of the name: others are white, and one's
    // own name stays as it was.
    if (camp > 0) return self ? before : white;
    if (const int state = player.nameState(); state >= 1 && state <= 3) return byPkState[state - 1];
    return self ? green : white;
}

std::string_view relationMarkOf(const Player& player, const MainPlayer& me) {
    constexpr std::string_view foeMark = "biaoji1_1";
    if (coloursOfCamp(player.guildWarId())) return {};
    const RelationNames& names = RelationNames::getme();
    const bool isBlacklisted = names.m_cUserHashMapBlack.contains(player.name());
    if (player.isMainPlayer() || player.isHero()) return isBlacklisted ? foeMark : "";
    // Asked before the lists, so a blacklisted member of the own group gets the group's mark.
    if (player.groupId() != 0 && player.groupId() == me.groupId()) return "biaoji3_1";
    if (isBlacklisted || names.m_cUserHashMapEnemy.contains(player.name())) return foeMark;
    if (names.m_cUserHashMapFriend.contains(player.name())) return "biaoji2_1";
    // Without the test for 0, two players who have no guild would count as members of the same
    // one.
    if (player.guildId() != 0 && player.guildId() == me.guildId()) return "biaoji4_1";
    return {};
}
