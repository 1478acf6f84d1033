/*
 * Paints heroes and their glowing effects and lists the pictures to be made of them. A Hero in the
 * table carries looks, pose, an optional weapon and effects; standing, portrait and runner build a
 * model from it, render it and paint the result on a canvas. Effects are painted apart from the
 * model and find blades and hands through seen and grip, which repeat the placing done in
 * standing. heroes() walks through the table, wraps the painters in lambdas that own a copy of
 * their hero, and gives the list to jobsFor.
 */
#include "Person.h"
#include "gear.h"
#include "glows.h"
#include "jobs.h"
#include "render.h"

namespace {
// A hero and its effects have pictures of the same size, so that a layout can put them all at the same place.
constexpr int width = 600, height = 660;
constexpr Point feet{300, 604};
constexpr double size = 4.85; // points of the picture per unit of the figure

const Ramp fire{{0, rgb(0x400800)}, {0.5, rgb(0xf0401a)}, {0.68, rgb(0xff9626)}, {0.84, rgb(0xffdc6a)}, {1, rgb(0xfffff0)}};

const Ramp darkSteel{{0, rgb(0x0c0d14)}, {0.35, rgb(0x2e3244)}, {0.6, rgb(0x5d6580)}, {0.85, rgb(0xb4bdd4)}, {1, rgb(0xffffff)}};

// Declared ahead because the types need each other: Glow takes a Hero, and a Hero holds effects
// that contain a Glow.
struct Hero;
using Glow = std::function<void(Canvas&, const Hero&, double phase)>;

struct Effect {
    std::string name;
    int frames;
    // Gets a phase from 0 to just below 1: five frames give 0, 0.2, 0.4, 0.6 and 0.8. A cycle that
    // ends as it began thus loops without showing a picture twice.
    Glow draw;
};

struct Hero {
    // From 1 to 3; heroes() also uses it as an index into a string of three digits.
    int job;
    Looks looks;
    Costume costume;
    Pose pose;
    double turn; // in degrees, towards the right of the screen
    Color aura;
    // Adds the weapon to the person's model. It may be empty, which standing skips, but runner
    // needs a hero that has one.
    std::function<void(Model&, const Place& grip)> weapon;
    std::vector<Effect> effects;

    Place view(double scale) const { return Place{}.scaled(scale).bowed(5).turned(turn); }
    // Takes a point of the figure to the picture. The origin lands on the feet, and y changes sign
    // because it grows downwards on the canvas: leaving bow and turn aside, {0, 100, 0} lands at y
    // = 604 - 485 = 119.
    Point seen(Vec at) const {
        const Vec p = view(size)(at);
        return {feet.x + p.x, feet.y - p.y};
    }
    // The weapon sits in hand 0 with its y axis along the blade. The z direction is turned back by
    // the hero's own turn, which view then undoes, so the weapon keeps its side to the screen
    // however the hero stands.
    Place grip() const { return Place::pointing(pose.hands[0], pose.blade, Place{}.turned(-turn).z); }
};

// The light runs from 8 units along the blade to 5 beyond the length, so 52 gives 8 to 57. The
// ramp is held by reference and must outlive the returned function, as fire does.
Glow alongBlade(double length, const Ramp& hue) {
    return [length, &hue](Canvas& c, const Hero& hero, double phase) {
        bladeLight(c, hero.seen(hero.grip()({0, 8, 0})), hero.seen(hero.grip()({0, length + 5, 0})), hue, phase);
    };
}

Glow burning(int hand, Vec above, double radius, const Ramp& hue) {
    return [=, &hue](Canvas& c, const Hero& hero, double phase) {
        // The offset is added in units of the figure, before the view, so it turns and grows with
        // the hero. The radius is passed on as it is and does not follow the scale.
        flame(c, hero.seen(hero.pose.hands[hand] + above), radius, hue, phase);
    };
}

Glow charm(const Ramp& hue) {
    return [&hue](Canvas& c, const Hero& hero, double phase) {
        talisman(c, hero.seen(hero.pose.hands[1] + Vec{2, 11, 2}), hue, phase);
    };
}

// The distance along the weapon has to match what was built: the staff's 35 is given both here and
// to buildStaff.
Glow sparkling(double along, double radius, const Ramp& hue) {
    return [=, &hue](Canvas& c, const Hero& hero, double phase) {
        const Point at = hero.seen(hero.grip()({0, along, 0}));
        // One beat per cycle, 8 percent either way. With radius 54, the second of six frames has
        // phase 1/6 and sine(60) = 0.87, which gives about 57.7.
        halo(c, at, radius * (1 + 0.08 * sine(phase * 360)), pick(hue, 0.78));
        motes(c, at, radius, hue, phase);
    };
}

// The lambda keeps its own copy of the measurements, because the parameter is gone by the time a
// model is built.
auto sword(Sword sword) {
    return [sword](Model& model, const Place& grip) { buildSword(model, grip, sword); };
}

// Rows come in pairs, the man before the woman, for jobs 1, 2 and 3. The first row also serves as
// the running figure, so it has to keep a weapon.
std::vector<Hero> allHeroes() {
    const Color fair = rgb(0xfde3cf);
    // The length given to alongBlade repeats the first number of the sword in the same row (52, 50
    // and 44), so change them together. Armour and gems are pointers to ramps, which must outlive
    // the costumes.
    return {
        {1,
         {.skin = rgb(0xf0c6a0), .hairdo = Hairdo::ponytail, .stern = 1},
         {.robe = rgb(0x9c2420),
          .hem = rgb(0x5e1416),
          .trim = rgb(0x2c1c24),
          .sash = rgb(0xc8362a),
          .length = 0.54,
          .armour = &darkSteel,
          .cape = rgb(0xc22a24)},
         {.hips = {0, 52.5, 0},
          .twist = 6,
          .lean = -3,
          .look = -6,
          .nod = 2,
          .feet = {{{-14, 0, 4}, {13, 0, -3}}},
          .hands = {{{-21, 56, 7}, {20, 70, 14}}},
          .blade = {-0.58, -0.78, 0.25},
          .wind = {17, 7, -6}},
         12,
         paint::flame,
         sword({52, 4.2, material::red, paint::cinnabar}),
         {{"zhanshinan", 5, alongBlade(52, fire)}, {"zhanshiquan", 6, burning(1, {0.5, 2, 0}, 17, fire)}}},
        {1,
         {.woman = true, .skin = fair, .hair = rgb(0x43222a), .eyes = rgb(0x9a4a1e), .hairdo = Hairdo::ponytail, .stern = 0.55},
         {.robe = rgb(0xc8302c),
          .hem = rgb(0x8c1a22),
          .trim = rgb(0x35202c),
          .sash = rgb(0xb02028),
          .boots = rgb(0x4a2028),
          .length = 0.52,
          .armour = &material::silver,
          .cape = rgb(0xd23432)},
         {.hips = {2, 53.3, 0},
          .twist = -6,
          .lean = -3,
          .sway = -5,
          .look = -2,
          .feet = {{{-9.5, 0, 4}, {4.5, 0, -1}}},
          .hands = {{{-19, 59, 7}, {9.5, 61, 3.5}}},
          .blade = {-0.62, -0.74, 0.2},
          .wind = {17, 6, -6},
          .ripple = 120},
         -10,
         paint::flame,
         sword({50, 2.6, material::red, paint::cinnabar}),
         {{"zhanshinv", 5, alongBlade(50, fire)}}},
        {2,
         {.skin = rgb(0xf8d9c0),
          .hair = rgb(0xdfe3f2),
          .eyes = rgb(0x2f6fd0),
          .hairdo = Hairdo::flowing,
          .stern = 0.7,
          .mark = paint::azure},
         {.robe = rgb(0xdfe8fa),
          .hem = rgb(0x5f8fe0),
          .trim = rgb(0x1a2458),
          .sash = rgb(0x3a2f8c),
          .length = 1,
          .sleeves = 15,
          .gem = &material::blue,
          .coat = rgb(0x2a48a8)},
         {.twist = 6,
          .lean = -3,
          .sway = 3,
          .look = -24,
          .nod = 3,
          .feet = {{{-8, 0, 3}, {8, 0, -1}}},
          .hands = {{{-27, 83, 9}, {22, 62, 15}}},
          .open = {true, true},
          .wind = {-13, 4, -5}},
         14,
         paint::azure,
         {},
         {{"fashihuoqiu", 6, burning(0, {-2.5, 9, 2}, 23, fire)},
          {"fashiyouhuoqiu", 6, burning(1, {3, 8, 2}, 19, material::blue)}}},
        {2,
         {.woman = true,
          .skin = fair,
          .hair = rgb(0x2e2448),
          .eyes = rgb(0x7a3fd0),
          .hairdo = Hairdo::buns,
          .stern = 0.25,
          .mark = rgb(0xc83a78)},
         {.robe = rgb(0xb99af2),
          .hem = rgb(0x4a2fa8),
          .trim = rgb(0x35207a),
          .sash = rgb(0x5a2fb0),
          .length = 1,
          .sleeves = 14,
          .gem = &material::violet,
          .shawl = rgb(0xffb8dc)},
         {.hips = {1.5, 53.5, 0},
          .twist = 5,
          .lean = -3,
          .sway = -5,
          .look = 20,
          .feet = {{{-5, 0, 3}, {4, 0, -1}}},
          .hands = {{{-23, 70, 11}, {25, 72, 9}}},
          .open = {false, true},
          .blade = {-0.1, 1, 0},
          .wind = {13, 5, -4},
          .ripple = 60},
         -10,
         paint::violet,
         [](Model& model, const Place& grip) { buildStaff(model, grip, 68, 35, material::violet); },
         {{"fazhang", 6, sparkling(35, 54, material::violet)}, {"nvhuoqiu", 6, burning(1, {2.5, 8, 2}, 19, fire)}}},
        {3,
         {.hairdo = Hairdo::flowing, .stern = 0.4},
         {.robe = rgb(0x2f9a80),
          .hem = rgb(0x14524c),
          .trim = rgb(0x17423f),
          .sash = rgb(0x1c2c34),
          .length = 1,
          .sleeves = 16,
          .gem = &material::jade,
          .coat = rgb(0xf4f3ea)},
         {.twist = -3,
          .lean = -3,
          .sway = -2,
          .look = 24,
          .feet = {{{-7, 0, -1}, {7, 0, 3}}},
          .hands = {{{-6, 63, 15}, {26, 75, 10}}},
          .open = {false, true},
          .blade = {-0.5, 1, 0.15},
          .wind = {12, 4, -5},
          .ripple = 200},
         -12,
         paint::jade,
         buildFan,
         {{"daoshihuofu", 5, charm(fire)}, {"daoshishanzi", 6, sparkling(11, 62, material::jade)}}},
        {3,
         {.woman = true, .skin = fair, .eyes = rgb(0x24806a), .hairdo = Hairdo::lotus, .stern = 0, .mark = paint::cinnabar},
         {.robe = rgb(0xfafaf2),
          .hem = rgb(0x4cc0a4),
          .trim = rgb(0x1f8672),
          .sash = rgb(0x23907a),
          .length = 1,
          .sleeves = 13,
          .gem = &material::jade,
          .shawl = rgb(0xffe49a)},
         {.hips = {-1.5, 53.5, 0},
          .twist = -5,
          .lean = -3,
          .sway = 5,
          .look = -22,
          .feet = {{{-4, 0, -1}, {5, 0, 3}}},
          .hands = {{{-20, 60, 11}, {20, 76, 11}}},
          .open = {false, true},
          .blade = {-0.45, 0.9, 0.05},
          .wind = {-12, 5, -4},
          .ripple = 250},
         10,
         paint::jade,
         sword({44, 1.8, material::jade, paint::amber}),
         {{"nvdaoshijian", 6, alongBlade(44, material::jade)}, {"nvdaoshihuofu", 6, charm(fire)}}},
    };
}

// The aura goes 45 percent of the way to white and is then faded; the renderer takes the alpha of
// this rim light as its strength.
Camera closeUp(const Place& view, Color aura) { return {view, 3, 0.9, 3.5, faded(mix(aura, paint::white, 0.45), 0.5)}; }

void standing(Canvas& c, const Hero& hero) {
    const Person person{hero.looks, hero.costume, Person::Scale::portrait};
    Model model{4};
    person.build(model, person.skeleton(hero.pose));
    // The weapon joins the person's model before rendering, so that depth decides which of them
    // hides the other.
    if (hero.weapon) hero.weapon(model, hero.grip());
    // Halo and footing come first, because Image::paint blends the figure over what the canvas
    // already holds.
    halo(c, {feet.x, feet.y - 320}, 230, hero.aura);
    footing(c, feet, 182, hero.aura);
    // The model's origin lands on the feet, the same shift that seen makes, so effects stay on the
    // hero.
    render(model, closeUp(hero.view(size), hero.aura)).paint(c, feet);
}

void portrait(Canvas& c, const Hero& hero) {
    const Person person{hero.looks, hero.costume, Person::Scale::portrait};
    // The default pose replaces the hero's own, so that stance and lean do not move the face.
    const Skeleton bones = person.skeleton({.wind = {3, 0, 0}});
    Model model{3};
    person.build(model, bones);
    // Half the width spans 12.5 units: a 96-point picture has r = 48 and a scale of 3.84. The move
    // takes a point of the head to the origin, which is painted at the middle of the circle.
    const double r = c.width / 2;
    const Place view = Place{}.scaled(r / 12.5).turned(14).moved(bones.head({0, 6.4, 0}) * -1);
    c.circle(r, r, r).fill(
        Paint::around({r, r * 0.8}, r * 1.3, {{0, mix(hero.aura, paint::white, 0.3)}, {1, mix(hero.aura, paint::night, 0.8)}}));
    render(model, closeUp(view, hero.aura)).paint(c, {r, r});
    // Cuts everything painted so far to a circle, so it has to come last. The edge fades over one
    // point: with r = 48, a distance of 47.5 keeps half and 48 keeps nothing.
    c.shade([r](double x, double y, Color under) { return faded(under, std::clamp(r - std::hypot(x - r, y - r), 0.0, 1.0)); });
}

// Interpolates between the six poses of the run on the map.
Pose sprinting(double phase) {
    // The phase must be at least 0 and below 1. For 10/11 the product is 5.45, so pose 5 is
    // blended by 0.45 towards pose 0, which the modulo supplies to close the loop.
    const int before = static_cast<int>(phase * 6);
    const double t = phase * 6 - before;
    Pose pose = poseAt({Action::run, before, 22});
    const Pose next = poseAt({Action::run, (before + 1) % 6, 22});
    pose.hips = between(pose.hips, next.hips, t), pose.blade = between(pose.blade, next.blade, t);
    // Two full turns of the ripple per cycle bring it back to its start. Parts of the pose that
    // are not blended stay as in the earlier pose.
    pose.twist = std::lerp(pose.twist, next.twist, t), pose.ripple = phase * 720;
    for (int i : {0, 1})
        pose.feet[i] = between(pose.feet[i], next.feet[i], t), pose.hands[i] = between(pose.hands[i], next.hands[i], t);
    return pose;
}

void runner(Canvas& c, Hero hero, double phase) {
    // These change the function's own copy of the hero, and must come first because skeleton, grip
    // and view read them.
    hero.pose = sprinting(phase), hero.turn = 72;
    const Person person{hero.looks, hero.costume, Person::Scale::map};
    Model model{1.2};
    person.build(model, person.skeleton(hero.pose));
    hero.weapon(model, hero.grip());
    render(model, {hero.view(1)}).paint(c, {160, c.height - 4});
}

Jobs heroes() {
    Pictures all;
    // The cast ends with this function, so the lambdas below capture heroes by value.
    const std::vector<Hero> cast = allHeroes();
    for (const Hero& hero : cast) {
        const std::string job = std::to_string(hero.job);
        all.push_back({"ui_roles", (hero.looks.woman ? "login_hero2" : "login_hero1") + job + "_1", width, height,
                       [hero](Canvas& c) { standing(c, hero); }, 1});
        all.push_back({"ui_roles", (hero.looks.woman ? "login_sel_woman_" : "login_sel_man_") + job + "_1", 96, 96,
                       [hero](Canvas& c) { portrait(c, hero); }, 1});
        const auto onHud = [&](const std::string& name, int side) {
            all.push_back({"ui_control", name, side, side, [hero](Canvas& c) { portrait(c, hero); }, 1});
        };
        // Men take the numbers 1 to 3 and women 4 to 6.
        onHud("face_" + std::to_string(hero.job + (hero.looks.woman ? 3 : 0)), 96);
        onHud((hero.looks.woman ? "bigwoman_" : "bigman_") + job, 72);
        // True for the women of jobs 1 and 2 and for the man of job 3.
        const bool isCompanion = hero.looks.woman == (hero.job != 3); // of the companions, only the taoist is a man
        // The job picks a digit: 1 gives 4, 2 gives 5 and 3 gives 3.
        if (isCompanion) onHud(std::string{"heroface_"} + "453"[hero.job - 1], 72);
        // Man and woman take turns: job 1 gives 1 and 2, job 3 gives 5 and 6.
        const std::string head = std::to_string(hero.job * 2 - (hero.looks.woman ? 0 : 1));
        for (const auto& [pack, name] : {std::pair{"ui_team", "teamicon_"}, {"ui_guild", "guild_"}})
            all.push_back({pack, name + head, 76, 76, [hero](Canvas& c) { portrait(c, hero); }, 1});
        all.push_back(
            {"ui_friends", "face" + job + (hero.looks.woman ? "_2" : "_1"), 64, 64, [hero](Canvas& c) { portrait(c, hero); }, 1});
        for (const Effect& effect : hero.effects)
            for (int frame = 0; frame < effect.frames; ++frame)
                all.push_back({"textures/ui_login_effects", effect.name + "_" + std::to_string(frame + 1), width, height,
                               [=](Canvas& c) { effect.draw(c, hero, double(frame) / effect.frames); }, 1});
    }
    // Eleven frames share six poses, so the frames after the first fall between two poses.
    for (int frame = 0; frame < 11; ++frame)
        all.push_back({"ui_login", "char_loding_" + std::to_string(frame + 1) + "_1", 200, 120,
                       [hero = cast.front(), frame](Canvas& c) { runner(c, hero, frame / 11.0); }, 1});
    return jobsFor(std::move(all));
}

const Painter paintsHeroes{heroes};
}
