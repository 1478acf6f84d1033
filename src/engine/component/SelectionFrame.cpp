/*
 * Keeps a border of nine pictures around a row by becoming the row's child at the row's size.
 * onResized reads the corners' own sizes and gives what is left to the middle column and row.
 */
#include "engine/component/SelectionFrame.h"

SelectionFrame::SelectionFrame() {
    touchable = false;
    for (Image& piece : pieces) {
        piece.setSmooth(false); // smoothing would let the seams show
        addChild(piece);
    }
}

void SelectionFrame::surround(Q8Component& row) {
    setSize(row.width(), row.height());
    row.addChild(*this);
}

void SelectionFrame::addtexture() {
    for (int number = 1; Image & piece : pieces) piece.setTexture(atlases().find("selectrect_" + std::to_string(number++)));
    onResized();
}

void SelectionFrame::onResized() {
    const Image &topLeft = pieces.front(), &bottomRight = pieces.back();
    // The maximum keeps the middle column from getting a negative width: with corners 10 wide and
    // a width of 15, xs is 0, 10, 10 and the middle is 0 wide.
    const float xs[] = {0, topLeft.width(), std::max(topLeft.width(), width() - bottomRight.width())};
    const float ys[] = {0, topLeft.height(), std::max(topLeft.height(), height() - bottomRight.height())};
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        const std::size_t column = i % 3, row = i / 3;
        Image& piece = pieces[i];
        piece.setPosition(xs[column], ys[row]);
        piece.setSize(column == 1 ? xs[2] - xs[1] : piece.width(), row == 1 ? ys[2] - ys[1] : piece.height());
    }
}
