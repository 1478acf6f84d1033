#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Rows.h"
#include "engine/config/itemRows.h"
#include "engine/runtime/Json.h"
#include "game/script/LeftTimeTicker.h"

namespace character {

// The kinds of looks, with the server's numbers.
enum class AttireKind { dress = 1, weapon, title, wing };

// One look of the wardrobe, with the button that puts it on or takes it off.
class WardrobeRow : public Row {
public:
    virtual void setInfo(const stAttireData&, AttireKind);
    virtual void setData(const Json& state);
    void updateButton(); // call it after the player's looks have changed

    int look() const; // an id; a dress has a different one for each sex
    virtual bool isOpen() const { return true; }
    void setChosen(bool chosen) { highlight.setVisible(chosen); }

protected:
    struct Ids {
        int button, timeLabel, highlight;
    };
    WardrobeRow(const Q8Component& pattern, Ids);

    std::string untimedText; // what the time label shows without a countdown

private:
    void setStatus(int status);
    bool isWorn() const;

    Q8Button& button;
    Q8Label& timeLabel;
    Q8Panel& highlight;
    LeftTimeTicker ticker{timeLabel, {.format = TimerFormat::FORMAT_DHM_NON_COLON}};

    AttireKind kind{};
    int dressId = 0, femaleDressId = 0;
    bool isOwned = false;
};

// A dress, a look for the weapon, or a wing. A cover hides it while the server reports it as not open.
class AttirePanel final : public WardrobeRow {
public:
    explicit AttirePanel(const Q8Component& pattern);

    void setInfo(const stAttireData&, AttireKind) override;
    void setData(const Json& state) override;
    bool isOpen() const override { return content.visible(); }

private:
    Q8Panel &content = get<Q8Panel>(11), &cover = get<Q8Panel>(27);
};

class TitlePanel final : public WardrobeRow {
public:
    explicit TitlePanel(const Q8Component& pattern);

    void setInfo(const stAttireData&, AttireKind) override;
};

}
