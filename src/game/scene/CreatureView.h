#pragma once

#include "game/map/DepthRows.h"
#include "game/scene/CreatureEffects.h"
#include "game/scene/CreatureFigure.h"
#include "game/scene/CreatureVoice.h"
#include "game/scene/NamePlate.h"

#include <map>

class CreatureView;
struct stTalkstruct;

// What all views of a map share. `WorldScene` changes it.
struct SceneProps {
    SceneProps();

    Colour NORMALSTATE, POSIONSTATE, FIREWARNING; // the bodies' tints
    std::unique_ptr<PictureLoop> selectionRing = makeSelectionRing();
    std::unique_ptr<TreasureBox> treasure;
    std::map<int, const CreatureView*> talkers; // by kind; only one creature of each kind talks at a time
    bool hidePlayerGuild = false, hidePlayerHeadTop = false, showTowerPlaces = false;
};

// Shows one creature on the map: its figure, shadow, bar and name. It updates only what the creature marks as changed.
// creatureViews.cpp has the classes for players, monsters and NPCs.
class CreatureView {
public:
    static std::unique_ptr<CreatureView> of(BaseCreature&, SceneProps&);
    virtual ~CreatureView();

    BaseCreature& creature;

    // Call it once a frame.
    void follow() {
        if (const u32 changes = creature.takeChanges() | std::exchange(postponed, 0)) apply(changes);
        if (lights) lights->advance();
    }
    static constexpr Milliseconds tickTime{100};
    void tick(); // updates what depends on time alone

    bool inTouch(Point onMap) const;
    CreatureEffects& effects();
    void attach(DisplayObject& mark) { member.addChild(mark); } // its position counts from `drawPoint`

protected:
    CreatureView(BaseCreature&, SceneProps&);

    virtual void dress() = 0;
    virtual CreatureFigure::Pose pose() const;
    virtual NamePlate::Contents plateContents() = 0;
    virtual void fillBars() {}
    virtual bool hasEffects() const { return false; } // whether its casts and its shield are drawn
    virtual bool isShown() const { return true; }
    virtual bool showsName() const { return true; }
    // Whether the settings hide this creature's figure. Its name and shadow stay.
    virtual bool isBlocked() const { return false; }
    virtual bool keepsBarWhenBlocked() const { return false; }

    bool isSelected() const { return MainPlayer::getme().isSelected(creature); }
    void setBar(std::unique_ptr<HealthBar>);

    SceneProps& props;
    DepthRowMember member; // holds the rings, the figure, the bar and the bubble
    CreatureFigure figure;
    std::unique_ptr<HealthBar> bar;

private:
    void apply(u32 changes);
    void takeLook();
    void takeCell();
    void takeStatus();
    void takeAlpha();
    void takePoint();
    void takePicture();
    void takePlate();
    void takeSelection();
    void takeVisibility();
    void showShadow();
    void takeMotion();
    void fitShadow();
    void countDown();
    bool canTalk() const { return !creature.isDead() && !figure.bounds().empty(); }
    void talk();
    void tellHeroNews();
    void say(const std::string& line);
    void raiseBubble(); // above the name, if that shows
    void fallSilent();

    u32 postponed = 0; // changes that wait for a picture
    std::unique_ptr<CreatureEffects> lights;
    Image shadow{creaturePicture("shadow")};
    NamePlate plate{creature.isMainPlayer()};
    CreatureVoice voice{creature};
    bool isNew = true, blocked = false;

    std::unique_ptr<PictureLoop> bossRing;
    std::unique_ptr<TextField> respawnLabel;
    int respawnSeconds = 0;

    const stTalkstruct* talkRow = nullptr;
    std::unique_ptr<monstertalkpanel> bubble;
    Milliseconds talkChangesAt{}; // when the bubble disappears, or the next one may appear
    Scope scope;
};
