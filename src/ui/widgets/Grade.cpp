/*
 * Draws a grade with pictures: a row of ten star panels, and a numeral beside the word for "tier".
 */
#include "ui/widgets/Grade.h"

#include "engine/component/Q8Dialog.h"

void showStars(Q8Dialog& dialog, int firstPanel, int lit) {
    // A `lit` of 0 or less lights no star, and 10 or more lights all.
    for (int i = 0; i < Grade::starsInTier; ++i) dialog.get<Q8Panel>(firstPanel + i).setBgImage(i < lit ? "star" : "starBg", "1");
}

void showTier(Q8Dialog& dialog, int numeralLabel, int wordPanel, int tier) {
    Q8Label& numeral = dialog.get<Q8Label>(numeralLabel);
    Q8Panel& word = dialog.get<Q8Panel>(wordPanel);
    numeral.setVisible(tier > 0);
    word.setVisible(tier > 0);
    if (tier <= 0) return;
    // Removes the label's text, since a picture now shows the numeral.
    numeral.setText("");
    numeral.setBgImage("jie" + toText(tier), "1");
    word.setBgImage("jie", "1");
}
