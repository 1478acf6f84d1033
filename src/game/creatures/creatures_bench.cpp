#include "game/creatures/TestCreatures.h"

#include "bench.h"

namespace {

// From the bytes on the socket to the creature that stands, and to its end. Players and monsters by turns; nobody draws them.
const Bench sight{"sight", [] {
                      constexpr CreatureId first = 100, count = 1000;
                      TestCreatures game;
                      FrameWriter writer;
                      Bytes entering, leaving;
                      const auto append = [&](Bytes& to, const auto& record) {
                          std::ranges::copy(writer.frame(record), std::back_inserter(to));
                      };
                      for (CreatureId id = first; id < first + count; ++id) {
                          const MapCell cell{int(id % 50), int(id / 50)};
                          id % 2 ? append(entering, game.player(id, cell)) : append(entering, game.monster(id, cell));
                          append(leaving, AvaterInSightDecreationDecoder{.dwTmpId = first + id * 7 % count});
                      }
                      const auto handle = [&](const Bytes& messages, std::size_t inSight) {
                          game.server.pushBytes(messages);
                          game.creatures().Process();
                          if (game.creatures().size() != inSight) throw std::logic_error("not all messages were handled");
                      };
                      game.stage.beginFrame();
                      const Medians times = inTurns(
                          31, [&] { handle(entering, count); }, [&] { handle(leaving, 0); });
                      const double microsecondsEach = 1000. / count;
                      figure("sight", (times.ours + times.other) / 2 * microsecondsEach);
                      figure("sight-enter", times.ours * microsecondsEach);
                      figure("sight-leave", times.other * microsecondsEach);
                  }};

}
