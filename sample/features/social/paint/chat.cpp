/*
 * Draws the pictures of the chat from shapes instead of loading images. Small functions draw the
 * signs, buttons, bubbles and frames, and chatPictures binds them to a pack, a name and a size in
 * pixels. Buttons that look different by state go through kit::inStates, which gets the same list
 * to fill. The finished function is handed to a Painter at the end.
 */
#include "kit.h"

namespace {

// Signs are laid out around the origin and leave the colour to their caller, so that goldSign can
// place, turn and scale them freely.
void microphoneSign(Canvas& c) {
    c.box(-3.6, -10, 7.2, 13, 3.6);
    c.path("M -7 -1 L -5.4 -1 C -5.4 6.6 5.4 6.6 5.4 -1 L 7 -1 C 7 3.4 4 5.8 0.9 6.2 L 0.9 8.4 L 4 8.4 L 4 10 L -4 10 L -4 8.4 "
           "L -0.9 8.4 L -0.9 6.2 C -4 5.8 -7 3.4 -7 -1 Z");
}

void keyboardSign(Canvas& c) {
    // Two rows of four keys lie above a long one. Keys are 4.2 wide at a distance of 5, so the
    // rows reach from -9.6 to 9.6, evenly around the origin.
    for (int row = 0; row < 2; ++row)
        for (int key = 0; key < 4; ++key) c.box(-9.6 + key * 5, -7 + row * 5, 4.2, 4.2, 0.8);
    c.box(-7, 3, 14, 4.2, 0.8);
}

void goldSign(Canvas& c, kit::Sign sign, double x, double y, double turn, double size) {
    // Moves the origin to x, y first, so the sign turns and grows around its own centre.
    c.moved(x, y, turn, size, size, [&] {
        sign(c);
        c.shadow(faded(paint::black, 0.85), 1, 0, 1).relief(material::gold, 1.1, 0.66);
    });
}

void recordButton(Canvas& c, const std::string& channel) {
    kit::face(c, {2, 1, 58, 56, 6}, kit::blueFace, kit::up);
    goldSign(c, microphoneSign, 31, 19, 0, 1.15);
    c.text(serif, 18, {31, 43}, channel).fill(rgb(0xfff6dc));
}

// One arrow serves both pictures: it is turned by -90 for main_chat_arrowup_1 and by 90 for
// main_chat_arrowdown_1.
void sizeSwitch(Canvas& c, double turn) {
    kit::face(c, {2, 1, 58, 42, 6}, kit::blueFace, kit::up);
    goldSign(c, kit::arrow, 31, 22, turn, 1.1);
}

void soundWaves(Canvas& c, int count, Color colour) {
    const char* waves[] = {"M 14 10 C 16 12 16 16 14 18", "M 18 7 C 22 11 22 17 18 21", "M 22 4 C 28 10 28 18 22 24"};
    c.path("M 1 11 L 5 11 L 11 6 L 11 22 L 5 17 L 1 17 Z").fill(colour);
    // `count` must not exceed 3, the number of waves in the list. With 0 the loudspeaker would
    // stand alone.
    for (int wave = 0; wave < count; ++wave) c.path(waves[wave]).stroke(colour, 2);
}

void recordingFrame(Canvas& c, int frame) {
    // Each frame adds a wider and fainter ring: frame 3 has radii of 40, 48 and 56 with opacities
    // of 0.8, 0.55 and 0.3. A fourth ring, with a radius of 64, would leave the picture of 120 by
    // 120.
    for (int ring = 0; ring < frame; ++ring) c.circle(60, 60, 40 + ring * 8).stroke(faded(paint::sky, 0.8 - ring * 0.25), 2.5);
    goldSign(c, microphoneSign, 60, 60, 0, 2.8);
}

void voiceBubble(Canvas& c, Color ground) {
    c.box(1, 2, 78, 40, 12).fill(ground);
    c.box(1, 2, 78, 40, 12).stroke(faded(paint::gold, 0.6), 1);
}

Pictures chatPictures() {
    using kit::State;
    Pictures all{
        {"ui_chat", "voice_message1_as", 80, 44, [](Canvas& c) { voiceBubble(c, rgb(0x2f6a48)); }},
        {"ui_chat", "voice_message_as", 80, 44, [](Canvas& c) { voiceBubble(c, rgb(0x343b49)); }},
        {"ui_chat", "voice_speeker1_1", 28, 28, [](Canvas& c) { soundWaves(c, 3, rgb(0xb9c8c0)); }},
        {"ui_control", "main_chat_scale9", 32, 32, [](Canvas& c) { c.box(0, 0, 32, 32, 6).fill(faded(rgb(0x0a101c), 0.76)); }},
        {"ui_control", "main_chat_arrowup_1", 62, 46, [](Canvas& c) { sizeSwitch(c, -90); }},
        {"ui_control", "main_chat_arrowdown_1", 62, 46, [](Canvas& c) { sizeSwitch(c, 90); }},
        {"ui_control", "main_chat_guild_1", 62, 60, [](Canvas& c) { recordButton(c, "帮会"); }},
        {"ui_control", "main_chat_team_1", 62, 60, [](Canvas& c) { recordButton(c, "队伍"); }},
        {"ui_control", "main_chat_world_1", 62, 60, [](Canvas& c) { recordButton(c, "世界"); }},
    };
    // The painters are called after the loop has ended, so they copy `frame` instead of referring
    // to it.
    for (int frame = 1; frame <= 3; ++frame) {
        const std::string index = std::to_string(frame);
        all.push_back({"ui_chat", "voice_speeker_" + index, 28, 28, [=](Canvas& c) { soundWaves(c, frame, rgb(0xffd873)); }});
        // Both packs get the same recording pictures under the same names.
        for (const char* pack : {"ui_chat", "ui_control"})
            all.push_back({pack, "chat_recording_" + index, 120, 120, [=](Canvas& c) { recordingFrame(c, frame); }});
    }
    for (const char* name : {"chat_talk_1", "chat_talk_31"})
        all.push_back({"ui_chat", name, 490, 56, [](Canvas& c) { kit::button(c, kit::blueFace, kit::up); }});

    // The painter receives the state to draw and passes it on to the kit, which varies the look.
    kit::inStates(all, "ui_chat", "chat_tab", 92, 56, [](Canvas& c, State s) { kit::tab(c, s, false); });
    kit::inStates(all, "ui_chat", "chat_gold", 132, 56, [](Canvas& c, State s) { kit::button(c, kit::amberFace, s); });
    kit::inStates(all, "ui_chat", "chat_blue", 132, 56, [](Canvas& c, State s) { kit::button(c, kit::blueFace, s); });
    kit::inStates(all, "ui_chat", "chat_microphone", 56, 56,
                  [](Canvas& c, State s) { kit::iconButton(c, microphoneSign, 0, false, kit::blueFace, s); });
    kit::inStates(all, "ui_chat", "chat_keyboard", 56, 56,
                  [](Canvas& c, State s) { kit::iconButton(c, keyboardSign, 0, false, kit::blueFace, s); });
    kit::inStates(all, "ui_chat", "chat_handle", 56, 120, [](Canvas& c, State s) {
        // The face is narrower than the picture, 46 of 56, and the arrow is centred on the face
        // rather than on the picture.
        kit::face(c, {0, 2, 46, 114, 6}, kit::blueFace, s);
        goldSign(c, kit::arrow, 24, 59, 180, 1.3);
    });
    return all;
}

const Painter paintsChat{chatPictures};

}
