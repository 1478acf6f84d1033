#pragma once

#include "engine/component/Q8Panel.h"
#include "game/items/Reward.h"
#include "ui/widgets/Digits.h"

TextureRef itemIcon(const items::stItem&); // 64 x 64, without a frame

// The square cell in which screens show an item. A tap opens the item's tip; an empty cell lets touches through.
//
//     itembox gift{get<Q8Panel>(8)};
//     gift.setItemIdandCount(617, 5);
class itembox final : public Q8Panel {
public:
    static constexpr float side = 82;
    static constexpr float ITEM_WIDTH = 83; // scaled by 60 / ITEM_WIDTH, a cell fits into a width of 60

    explicit itembox(items::ContainerType = items::TYPE_SHOW, bool hideBg = false);
    explicit itembox(Q8Component& holder, items::ContainerType = items::TYPE_SHOW, bool hideBg = false); // at its top left
    std::string_view qualifiedName() const override { return "itembox"; }

    void setitem(const items::stItem&);
    void setitem(const items::stItem*); // null empties it
    void setReward(const items::Reward& reward) { setitem(reward.item()); }
    void setItemIdandCount(int baseId, i64 count = 1, int binding = 0) { setReward({baseId, count, binding}); }
    void changeCount(i64 count); // shows no digits below 2
    void ClearImage();

    const items::stItem& getStitem() const { return shown; }
    bool hasItem() const { return shown.dwBaseID != 0; }
    const TextureRef& getItemboxtexture() const { return icon.texture(); }

    items::ContainerType Type() const { return type; }
    void setType(items::ContainerType);
    void setEquipPos(int position); // an empty cell then shows a picture of that position
    static std::string getEquipTextureName(int position);

    // From now on, the cell shows its item's job. In a bag or store, an arrow marks an item that is better than what the player
    // or the hero wears.
    void checkStrongState();
    void showEffect(int effect); // replaces the item's own glow until the next `setitem`; 0: none
    void setHideEffect(bool hidden);
    void showCompoundHint(bool shown = true);
    enum class Owner { nobody, player, hero };
    void showOwenerImg(Owner);
    void setCountAlign(DigitStyle::Align);

    void setNoTips(bool on); // a cell without tips lets touches through, even if filled
    bool isShowTip = true;   // false: a tap only calls the `onTap` handlers

protected:
    bool takesTaps() const override { return true; }
    void act() override;

private:
    enum Mark { glow, heroItem, job, casting, lock, playerArrow, heroArrow, compound, owner, markCount };
    void setMark(Mark, const TextureRef&, Point at); // null hides it

    void drawItem();
    void drawFrame();
    void drawIcon();
    void drawRuneDots();
    void drawJobMark();
    void drawArrows();
    void drawGlow();
    bool isWornView() const { return type == items::TYPE_EQUIP || type == items::TYPE_EQUIP_OTHER; }
    bool showsRunePicture() const;
    int ownEffect() const;

    items::stItem shown;
    items::ContainerType type;
    const bool hidesFrame;
    std::optional<int> wearPosition;
    bool isFilled = false, compares = false, hidesEffect = false, hearsTicks = false, isNoTips = false;
    int effect = 0;

    Image frame, icon;
    std::array<std::unique_ptr<Image>, markCount> marks;
    std::vector<std::unique_ptr<Image>> runeDots;
    Digits digits;
};
