/*
 * Lists the figures of the map with their looks and motions, and paints each picture of them into
 * a file of its own. `figures` describes them, each with a builder that fills a model for a given
 * moment; `creatures` spreads this list into one job per motion, direction and picture. When a job
 * runs, `draw` works out the length of a step, builds and turns the model, leaves out what a
 * covering body hides, and saves the picture.
 */
#include "Person.h"
#include "beasts.h"
#include "gear.h"
#include "jobs.h"
#include "outfits.h"
#include "render.h"

namespace {
constexpr double cellWidth = 56, cellHeight = 40;
constexpr double elevation = 30; // of the camera, in degrees; lower than the map's camera, so that faces can be seen

struct Motion {
    const char* name;
    Action action;
    int pictures;
    // The number of pictures in which the figure crosses one cell. Players run with 3, so their
    // six pictures cover two cells.
    int picturesPerCell = 6;
};
using Motions = std::vector<Motion>;

// The counts must fit the poses: attack and cast have five pictures and beaten has three, while
// the loops close after four (stand), six (walk, run) and three (hold).
const Motions ofPlayers{{"stand", Action::stand, 4},   {"walk", Action::walk, 6},  {"run", Action::run, 6, 3},
                        {"attack", Action::attack, 5}, {"skill", Action::cast, 5}, {"beaten", Action::beaten, 3},
                        {"die", Action::die, 1},       {"hold", Action::hold, 3}};
const Motions ofMonsters{{"stand", Action::stand, 4},          {"walk", Action::walk, 6},     {"run", Action::run, 6},
                         {"fight_qingkan", Action::attack, 5}, {"beaten", Action::beaten, 3}, {"die", Action::die, 1}};
// This copies `ofMonsters` during initialisation, which runs from top to bottom, so it must stay
// below it.
const Motions ofNpcs = [] {
    Motions motions = ofMonsters;
    motions.push_back({"magic_shangju", Action::cast, 5});
    return motions;
}();

const Motions ofBystanders{{"stand", Action::stand, 4}};

using Builder = std::function<void(Model&, const Moment&)>;

struct Figure {
    std::string folder, pack;
    const Motions& motions;
    Builder build;
    double size = 1;
    int lowered = 0;                    // pixels from the middle of the picture up to the feet
    std::string atlas;                  // one for all motions; if empty, each motion and direction has its own
    Builder cover;                      // a body, which hides parts of this figure
    int coveredFrom = 0, coveredTo = 4; // in these directions the game draws the body first, so hidden parts are left out
    // The last call in the chain acts first on the model: the upright body is pulled down by 50,
    // which brings the hips near the origin, then laid on its back, turned and raised a little.
    Place fallen = Place{{0, 5, 0}}.turned(50).bowed(-88).moved({0, -50, 0});
};

// The step on the ground that looks one map cell long in the picture.
Vec stepOf(int direction) {
    constexpr int columns[] = {0, 1, 1, 1, 0}, rows[] = {-1, -1, 0, 1, 1};
    // The camera shortens depth by the sine of its elevation, so a row of 40 needs 40 / 0.5 = 80
    // on the ground. Direction 0 gives {0, 0, -80}, direction 2 gives {56, 0, 0}.
    return {columns[direction] * cellWidth, 0, rows[direction] * cellHeight / sine(elevation)};
}

// Writes the smallest picture that contains the figure and has the feet `lowered` pixels above its middle.
void draw(const Figure& figure, const Motion& motion, int direction, int picture, const std::filesystem::path& file) {
    const Vec step = stepOf(direction);
    // `advance` is in the model's own units, hence the division by the size, which `view`
    // multiplies in again. In direction 2, a walk at size 1.2 has 56 / 6 / 1.2 = 7.8 per picture.
    const Moment moment{motion.action, picture, length(step) / motion.picturesPerCell / figure.size};
    Place view = Place{{0, double(figure.lowered), 0}}
                     .scaled(figure.size)
                     .bowed(elevation)
                     .turned(std::atan2(step.x, step.z) * 180 / std::numbers::pi);
    // The dead figure is laid down first and viewed afterwards, so the origin and axes of `fallen`
    // go through `view`.
    if (const Place& f = figure.fallen; motion.action == Action::die)
        view = {view(f.origin), view.way(f.x), view.way(f.y), view.way(f.z)};

    Model model{1}, cover{0.5};
    figure.build(model, moment);
    const bool covered = figure.cover && direction >= figure.coveredFrom && direction <= figure.coveredTo;
    if (covered) figure.cover(cover, moment);
    const Image image = render(model, {view}, covered ? &cover : nullptr);
    // Doubling the larger side puts the origin in the middle. With left = -20 and width = 50 the
    // image reaches 20 and 30, so the canvas is 60 wide.
    Canvas canvas{2 * std::max(-image.left, image.left + image.width), 2 * std::max(-image.top, image.top + image.height)};
    image.paint(canvas, {canvas.width / 2, canvas.height / 2});
    canvas.save(file);
}

// Lifts the face towards the camera.
Pose onMap(const Moment& moment) {
    Pose pose = poseAt(moment);
    pose.nod -= 11;
    return pose;
}

// The Person is made once, together with the builder, and not again for each picture.
Builder body(const Looks& looks, const Costume& costume) {
    return [person = Person{looks, costume, Person::Scale::map}](Model& model, const Moment& moment) {
        person.build(model, person.skeleton(onMap(moment)));
    };
}

// Someone who holds a thing in the hand `which`. `hand` is that hand's place, measured from the hips.
Builder bearer(const Looks& looks, const Costume& costume, int which, Vec hand, void (*thing)(Model&, const Place&)) {
    return [=, person = Person{looks, costume, Person::Scale::map}](Model& model, const Moment& moment) {
        Pose pose = onMap(moment);
        // Measured from the hips, the hand follows their rise and fall, and it replaces the pose's
        // own hand in every motion. This must happen before the skeleton is made, as the arm
        // follows from the hand.
        pose.hands[which] = pose.hips + hand, pose.open[which] = false, pose.blade = {0, 1, 0};
        person.build(model, person.skeleton(pose));
        thing(model, Place{pose.hands[which]});
    };
}

constexpr double pedestalHeight = 13;

// The moment is ignored, so the statue always has the first standing pose. `alloy` is held by
// reference and must live as long as the builder.
Builder statue(const Outfit& outfit, const Ramp& alloy) {
    return [&alloy, person = Person{outfit.looks, outfit.costume, Person::Scale::map}](Model& model, const Moment&) {
        const Pose pose = onMap({Action::stand, 0, 0});
        person.build(model, person.skeleton(pose));
        buildSword(model, Place::pointing(pose.hands[0], pose.blade, {-1, 0.8, 0.3}), {42, 2.7, alloy, paint::bronze});
        // At this point the model holds the person and the sword. The pedestal is added
        // afterwards, in its own stone.
        model.castIn(alloy);
        const Stuff stone{rgb(0x8a8c98), Stuff::Finish::stone};
        model.loft(stone, Place{},
                   {{-pedestalHeight, 25, 19}, {-10, 25, 19}, {-9, 20, 15}, {-3, 20, 15}, {-2, 23, 17}, {0, 23, 17}, {0, 0, 0}});
    };
}

// `poseAt` leaves out the lifted face of `onMap`, but the hands are the same, so the sword still
// meets the body's hand. `steel` must outlive the builder.
Builder sword(const Ramp& steel) {
    return [&steel](Model& model, const Moment& moment) {
        const Pose pose = poseAt(moment);
        buildSword(model, Place::pointing(pose.hands[0], pose.blade, {-1, 0.8, 0.3}), {42, 2.7, steel, paint::cinnabar});
    };
}

void wings(Model& model, const Moment& moment) { buildWings(model, {poseAt(moment), 9, 4}); }

std::vector<Figure> figures() {
    const Looks elder{.skin = rgb(0xecc4a0), .hair = rgb(0xf2f0ee), .beard = true};
    const Looks merchant{.woman = true, .skin = fairSkin, .hair = rgb(0x4a2c22), .hairdo = Hairdo::buns};
    // At least four outfits are needed: the first dresses the covering body and the fourth the
    // statue.
    const std::vector<Outfit> worn = outfits();
    const Builder plainMan = body(worn.front().looks, worn.front().costume);
    std::vector<Figure> all{
        {.folder = "wing",
         .pack = "man_wing_1",
         .motions = ofPlayers,
         .build = wings,
         .lowered = 2,
         .cover = plainMan,
         .coveredTo = 2},
        {.folder = "monster",
         .pack = "mon_1",
         .motions = ofMonsters,
         .build = buildWolf,
         .size = 1.2,
         .fallen = Place{{0, 8, 0}}.turned(25).tilted(82).moved({0, -26, 0})},
        {"monster", "mon_2", ofMonsters, buildGolem, 1.12},
        {.folder = "monster",
         .pack = "mon_3",
         .motions = ofMonsters,
         .build = buildSpiritBeast,
         .size = 1.05,
         .fallen = Place{{0, 8, 0}}.turned(25).tilted(82).moved({0, -26, 0})},
        {"npc", "npc_1", ofNpcs,
         bearer(elder,
                {.robe = rgb(0xf0e8d4),
                 .hem = rgb(0xcfc2a2),
                 .trim = rgb(0x5a3a22),
                 .sash = rgb(0x6b4a2a),
                 .length = 0.97,
                 .sleeves = 9,
                 .gem = &material::jade,
                 .coat = rgb(0xc98f3c)},
                0, {-17, 9, 11}, buildCane),
         1, 5, "1"},
        {"npc", "npc_2", ofNpcs,
         bearer(merchant,
                {.robe = rgb(0xffd98a),
                 .hem = rgb(0xe8642c),
                 .trim = rgb(0x1f7f74),
                 .sash = rgb(0xc8362a),
                 .length = 0.95,
                 .sleeves = 5,
                 .shawl = rgb(0x39b8a8)},
                1, {16, 7, 9}, buildBasket),
         1, 5, "2"},
        {"npc", "npc_4", ofBystanders,
         bearer({.skin = rgb(0xe6b88e), .hairdo = Hairdo::ponytail, .stern = 1},
                {.robe = rgb(0x2f6a52),
                 .hem = rgb(0x1d4438),
                 .trim = rgb(0x1f2a34),
                 .sash = rgb(0xc8362a),
                 .length = 0.62,
                 .armour = &material::iron,
                 .cape = rgb(0x2f7a5a)},
                0, {-18, 2, 9},
                [](Model& model, const Place& grip) {
                    // A bearer passes on an upright grip; half a turn makes the blade point down.
                    buildSword(model, grip.tilted(180), {48, 3.4, material::jade, paint::cinnabar});
                }),
         1, 5, "4"},
        {"npc", "npc_5", ofBystanders,
         bearer({.beard = true},
                {.robe = rgb(0xf2f0ea),
                 .hem = rgb(0xc9c4b8),
                 .trim = rgb(0x22222a),
                 .sash = rgb(0xa83228),
                 .length = 1,
                 .sleeves = 11,
                 .gem = &material::jade,
                 .coat = rgb(0x50525e)},
                0, {-15, 2, 11}, buildFan),
         1, 5, "5"},
        {"npc", "npc_6", ofBystanders,
         bearer({.woman = true, .skin = fairSkin, .hair = rgb(0x2e2448), .hairdo = Hairdo::lotus, .stern = 0.3},
                {.robe = rgb(0xa884f0),
                 .hem = rgb(0x4a2a9c),
                 .trim = rgb(0x2b1a60),
                 .sash = rgb(0xf2c14e),
                 .length = 1,
                 .sleeves = 11,
                 .gem = &material::violet},
                0, {-18, 10, 9}, [](Model& model, const Place& grip) { buildStaff(model, grip, 62, 34, material::violet); }),
         1, 5, "6"},
        {"npc", "npc_7", ofBystanders,
         bearer({.woman = true, .skin = fairSkin, .hairdo = Hairdo::flowing},
                {.robe = rgb(0xf4faff),
                 .hem = rgb(0x5aaee8),
                 .trim = rgb(0x2a6fb8),
                 .sash = rgb(0x3f8fd8),
                 .length = 1,
                 .sleeves = 9,
                 .gem = &material::blue,
                 .shawl = rgb(0xffb8d0)},
                1, {17, 6, 9}, buildFan),
         1, 5, "7"},
    };
    constexpr double statueSize = 2;
    // `lowered` is not scaled by `draw`, so the pedestal's height is multiplied by the size here:
    // 5 + 13 * 2 = 31.
    all.push_back({.folder = "npc",
                   .pack = "npc_3",
                   .motions = ofBystanders,
                   .build = statue(worn[3], material::gold),
                   .size = statueSize,
                   .lowered = 5 + int(pedestalHeight * statueSize),
                   .atlas = "3"});
    for (const Blade& blade : blades())
        all.push_back({.folder = "weapon",
                       .pack = "man_weapon_" + std::to_string(blade.weapon),
                       .motions = ofPlayers,
                       .build = sword(blade.steel),
                       .cover = plainMan,
                       .coveredFrom = 1});
    for (const Outfit& outfit : worn)
        all.push_back({"human", "hum_" + std::to_string(outfit.dress), ofPlayers, body(outfit.looks, outfit.costume)});
    return all;
}

Jobs creatures() {
    Jobs all;
    for (const Figure& each : figures()) {
        // The list from `figures` is gone when the jobs run, so they share a copy of the figure.
        // `motion` can be captured by reference, because it belongs to one of the constant lists
        // above.
        const auto figure = std::make_shared<const Figure>(each);
        for (const Motion& motion : figure->motions)
            for (int direction = 0; direction < 5; ++direction) {
                // The brackets make a std::string first, since a char pointer and a literal cannot
                // be added.
                const std::string strip = motion.name + ("_" + std::to_string(direction));
                const std::string atlas = figure->atlas.empty() ? figure->pack + "_" + strip : figure->atlas;
                // File names count from 1: picture 0 of a walk in direction 2 ends in
                // `walk_20001`. The three fixed zeros give four digits as long as a motion has
                // fewer than ten pictures.
                for (int picture = 0; picture < motion.pictures; ++picture)
                    all.push_back(
                        {figure->folder + "/" + figure->pack + "/" + atlas + "/" + strip + "000" + std::to_string(picture + 1),
                         [=, &motion](const auto& file) { draw(*figure, motion, direction, picture, file); }});
            }
    }
    return all;
}

const Painter paintsCreatures{creatures};
}
