/*
 * Cycles its label through one, two and three dots, 0.3 seconds each, without an end.
 */
#include "core/widgets/numbers/WaitPoint.h"

#include "engine/widgets/Label.h"

namespace {

constexpr float DotSeconds = 0.3f;

}  // namespace

SCREEN(WaitPoint, Screen, WIDGETS(point))

Sequence WaitPoint::Count() {
  for (int count = 1;; count = count % 3 + 1) {
    point->text.assign(count, '.');
    co_await Seconds(DotSeconds);
  }
}
