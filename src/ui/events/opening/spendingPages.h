#pragma once

#include "engine/component/Page.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/events/ClaimList.h"
#include "ui/widgets/LastAnswer.h"

namespace events {

// Rewards for the players who spend the most ingots, in three levels.
class TreasurePage final : public Page {
public:
    explicit TreasurePage(Q8Dialog&);

private:
    void chooseLevel(int level);
    void markLevel(int level);
    void fill(const Json&);
    void runClock(int seconds);
    void showHints(const Json&);

    Q8Label& clock = get<Q8Label>(227);
    LeftTimeTicker timeLeft;
    LastAnswer turned;
    ClaimList rewards;
};

// A picture that opens the publisher's web page about the event.
class PublisherPage final : public Page {
public:
    explicit PublisherPage(Q8Dialog&);
    void loadPicture();

private:
    void keepAddress(const Json& data) { website = data.text("Website"); }

    Q8Panel& holder = get<Q8Panel>(187);
    Image picture;
    LateTexture latePicture;
    std::string website;
};

}
