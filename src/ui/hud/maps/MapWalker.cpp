/*
 * Keeps the player's figure and the dots ahead of him in step with his walk. His moves and the
 * route's events request a redraw, which runs `follow`: it reads the path of the shared
 * `MapRoute`, chooses the state and places the dots and the figure. The route's events also set
 * some states directly, and a timer alternates the figure's two frames.
 */
#include "ui/hud/maps/MapWalker.h"

#include "game/creatures/MainPlayer.h"

namespace hud {

namespace {
constexpr std::size_t cellsPerDot = 3, lastCells = 2;
constexpr Milliseconds figureFrameTime = 500ms, arrivalTime = 2s;
constexpr std::array figurePrefixes{"map_player_", "map_playerRun_", "map_playerOver_", "map_playerStart_"}; // by `State`
}

MapWalker::MapWalker(const MapScale& scale, const Atlases& atlases) : scale(scale), atlases(atlases) {
    addChild(dotLayer);
    addChild(figure);

    redraw.on(MainPlayer::getme().moved);
    scope.listen(MapRoute::getme().searched, [this](MapRoute::Result result) {
        if (result == MapRoute::Result::planned) setState(State::running);
        if (result == MapRoute::Result::noPath) setState(State::start);
        redraw.request();
    });
    scope.listen(MapRoute::getme().cancelled, [this] {
        // The state must leave `running` before the redraw, or `follow` could take the cancelled
        // walk for an arrival.
        if (now == State::running) setState(State::normal);
        redraw.request();
    });
    scope.every(figureFrameTime, [this] {
        frame = frame == 1 ? 2 : 1;
        showFigure();
    });
    showFigure();
    // Shows a walk that is already under way, without waiting for the next event.
    follow();
}

void MapWalker::follow() {
    // A path of up to two cells counts as the end of the walk. Only `running` turns into
    // `arrived`, so `start` and `normal` stay as they are.
    if (route.m_APathList.size() > lastCells) setState(State::running);
    else if (now == State::running) setState(State::arrived);
    // The player may still take a few steps after `arrived` has begun. Each one restarts the timer.
    rest.stop();
    if (now == State::arrived) rest = scope.after(arrivalTime, [this] { setState(State::normal); });
    drawDots();
    figure.setPosition(scale.centreOf(MainPlayer::getme().cell()) + markOffset);
}

// Places the dots from the target backwards, so that they don't move while the path gets shorter.
void MapWalker::drawDots() {
    const std::deque<MapCell>& path = route.m_APathList;
    dotLayer.removeChildren();
    // A path of 7 cells gets dots on the cells 6, 3 and 0, and an empty path gets none.
    for (std::size_t i = 0; i * cellsPerDot < path.size(); ++i) {
        if (i == dots.size()) dots.emplace_back(dotPicture);
        centreOn(dots[i], scale.cornerOf(path[path.size() - 1 - i * cellsPerDot]) + markOffset);
        dotLayer.addChild(dots[i]);
    }
}

void MapWalker::setState(State next) {
    if (std::exchange(now, next) != next) showFigure();
}

void MapWalker::showFigure() {
    figure.setTexture(atlases.find(figurePrefixes[std::size_t(now)] + std::to_string(frame) + "_1"));
    // The pivot follows each new texture's size, so that the middle of the figure stays on the
    // player's cell.
    figure.setPivot({figure.width() / 2, figure.height() / 2});
}

}
