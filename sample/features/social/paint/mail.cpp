/*
 * Draws the mail icons as an envelope on a shared plate, sealed or opened, and passes them to a
 * static `Painter` together with the caption and the background of the chosen row.
 */
#include "kit.h"

namespace {

// Opaque, because the client draws the other icons over `mail_read_1`.
void mailPlate(Canvas& c) {
    // From 1 to 63 in a picture of 64, so that the outline has room on each side.
    c.box(1, 1, 62, 62, 8).fill(rgb(0x101828));
    c.box(1, 1, 62, 62, 8).stroke(rgb(0x53698f), 1);
}

void sealedMail(Canvas& c) {
    mailPlate(c);
    c.box(9, 17, 46, 32, 3);
    kit::carve(c, material::paper, 1.6, 0.6);
    c.path("M 10 19 L 32 37 L 54 19").stroke(rgb(0x6b4a26), 1.8);
    c.circle(32, 36, 5.5);
    kit::carve(c, material::red, 1.6);
}

// The two pictures that use this differ only in the colour of the line.
void openMail(Canvas& c, Color line) {
    mailPlate(c);
    c.path("M 12 27 L 32 11 L 52 27 L 52 52 L 12 52 Z").stroke(line, 2);
    c.path("M 12 27 L 32 41 L 52 27").stroke(line, 2);
}

Pictures mailPictures() {
    return {
        kit::caption("ui_mail", "mailtitle_1", "邮件", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_mail", "mail_chosen_1", 400, 104, [](Canvas& c) { kit::row(c, true); }},
        {"ui_mail", "mail_state1_h_1", 64, 64, sealedMail},
        {"ui_mail", "mail_state2_h_1", 64, 64, [](Canvas& c) { openMail(c, rgb(0xe6d3a3)); }},
        {"ui_mail", "mail_read_1", 64, 64, [](Canvas& c) { openMail(c, rgb(0x6f82a3)); }},
    };
}

const Painter paintsMail{mailPictures};

}
