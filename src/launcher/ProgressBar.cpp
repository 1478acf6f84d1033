#include "launcher/ProgressBar.h"

#include "launcher/simplebutton.h"

ProgressBar::ProgressBar(float nWidth, float nHeight)
    : size{nWidth, nHeight}, groundPicture(launcherPicture("char_loding_bbg_1")), fillPicture(launcherPicture("char_loding_b_1")),
      ground(groundPicture.texture()), fill(fillPicture.texture()) {
    for (std::size_t i = 0; i < sparks.size(); ++i) sparks[i] = launcherPicture("char_loding_" + std::to_string(i + 1) + "_1");
    clipRect = {7, 0, nWidth, nHeight};
    fill.setPosition((ground.width() - fill.width()) / 2, 20);
    spark.setAdditive(true);
    text.setFormat({.size = 20});
    text.setOutline(Q8Filter::nameNativeFilter); // readable on the filled and on the empty part
    text.setSize(nWidth, nHeight);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&ground, &fill, &spark, &text}) addChild(*part);
    showSpark(0);
    setValue(0);
}

void ProgressBar::setMaxValue(u64 most) {
    maximum = most;
    setValue(value);
}

void ProgressBar::setValue(u64 now) {
    constexpr float sparksTip = 90; // the x in the spark's picture that touches the end of the fill
    value = std::min(now, maximum);
    const float share = maximum > 0 ? float(double(value) / double(maximum)) : 0, start = fill.x();
    fill.setPart(PartImage::left, share);
    spark.setX(start + (size.x - 2 * start) * share - sparksTip);
    spark.setVisible(share < 1);
    if (share == 1) burning.stop();
    else if (share > 0 && !burning.running()) burning = scope.every(40ms, [this](int count) { showSpark(count); });
}

void ProgressBar::showSpark(int frame) {
    spark.setTexture(sparks[std::size_t(frame) % sparks.size()].texture());
    spark.setY((size.y - spark.height()) / 2);
}
