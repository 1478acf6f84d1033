#pragma once

#include "ui/equipment/forge/ForgePage.h"
#include "ui/equipment/forge/LegendExchange.h"
#include "ui/equipment/forge/LegendPreview.h"
#include "ui/widgets/LastAnswer.h"

namespace equipment {

// The player's legend equipment, which is worn in ten slots beside the ten for usual equipment. A slot is activated by putting its first piece
// on, and then advances: each level is another item. No advance is requested before the server has sent its costs.
class ChensPanel final : public ForgePage {
public:
    ChensPanel(Q8Dialog& frame, ForgeBoard&);

private:
    struct Material {
        int itemId = 0, count = 0;
    };
    struct AdvanceTerms {
        Material drill, soul; // not every level needs the second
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
    items::stItem askedAbout; // what the slot held when its terms were last asked for
    bool hasAskedForTable = false;
};

}
