/*
 * Keeps the offers, the custom terms and the timers behind the dialog. The server's messages fill
 * `offers` and `custom`, listCells turns both into cells, and a tap leads to oncharge, straight
 * from a fixed offer or by way of payCustomAmount from the custom panel.
 */
#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/shops/topUp.h"

namespace shops {

// The dialog for buying ingots with real money. It can't be shown while the server forbids this.
class ChargeDialog final : public Q8Dialog, public One<ChargeDialog> {
public:
    ChargeDialog();
    static DialogRules rules();
    void setVisible(bool) override;

private:
    void onShow() override;
    // This also stops the timer that reads the input in each frame, as a hidden dialog needs no
    // preview.
    void onHide() override { closeCustomPanel(); }

    void takeOffers(const Fields<'+'>&);
    void takeCustomTerms(const Json&);
    void listCells();
    Row& addCell(const std::string& amount, const std::string& caption, double rebate);

    void openCustomPanel();
    void closeCustomPanel();
    ChargeOffer showCustomOffer();
    ChargeOffer settleCustomAmount();
    void payCustomAmount();

    void oncharge(const ChargeOffer&);
    void lockCell(bool locked);

    std::vector<ChargeOffer> offers;
    // Empty until the server sends the terms; until then there is no custom cell.
    std::optional<CustomAmount> custom;
    Timer followsInput, spinning, unlocking;

    Q8TouchSheet& sheet = get<Q8TouchSheet>(8);
    Rows<> cells{sheet, get<Q8Panel>(9), {.columns = 4, .pitch = {245, 261}}};
    Q8Panel &spinner = get<Q8Panel>(20), &customPanel = get<Q8Panel>(26);
    Q8Edit& input = get<Q8Edit>(44);
    Q8Button& confirm = get<Q8Button>(38);
    int amountAtPress = 0; // the typed amount when the finger touched `confirm`
};

}
