#pragma once

#include "ui/equipment/forge/ForgePage.h"
#include "ui/equipment/forge/LegendExchange.h"
#include "ui/equipment/forge/LegendPreview.h"
#include "ui/widgets/LastAnswer.h"

namespace equipment {

// The page of the player's legend equipment, which has ten slots of its own. Each level is another item; the first one activates
// the slot.
class ChensPanel final : public ForgePage {
public:
    ChensPanel(Q8Dialog& frame, ForgeBoard&);

private:
    struct Material {
        int itemId = 0, count = 0;
    };
    struct AdvanceTerms {
        Material drill, soul; // not every level needs `soul`
        int rebirths = 0;
    };

    void askServer() override;
    void askForTerms();
    void draw() override;
    void showBoard();
    void showPreviews(const items::stItem* worn);
    void showPowers(const items::stItem* worn);
    void showProperties(const items::stItem* worn);
    void showActivation(const items::stItem* worn);
    void showTerms();
    void showMaterial(const Material&, int nameLabel, int countLabel);

    void takeTerms(const Json&);
    void takeExchangeTable(const Json&);
    void activate();
    void advance();
    void openTreasureHunt();

    int slot() const { return items::EQUIP_GOD_HEAD + curPos(); }
    items::stItem firstPiece() const;
    bool lacks(const Material& material) const { return store.getItemCount(material.itemId) < material.count; }
    bool lacksRebirths() const;

    Q8Button& advanceButton = get<Q8Button>(201);
    LegendPreview wornPreview{get<Q8Panel>(199), get<Q8Panel>(441)}, nextPreview{get<Q8Panel>(200), get<Q8Panel>(442)};
    Digits wornPower{get<Q8Panel>(646), {.pattern = "qhzl%s_1", .pitch = 25}};
    Digits nextPower{get<Q8Panel>(649), {.pattern = "qhzl%s_1", .pitch = 25}};
    itembox activationCell{get<Q8Panel>(296)};
    LegendExchange exchange{frame};

    std::optional<AdvanceTerms> terms;
    LastAnswer termsTold;
    items::stItem askedAbout; // the slot's item when its terms were last requested
    bool hasAskedForTable = false;
};

}
