/*
 * Builds the sequences that rewrite a label each second until a RemainTime is up. The forms with a
 * label choose only the wording and hand the rest to CountDown, which runs the loop; Co_RunOut is
 * the same wait with nothing to show.
 */
#include "core/common/Countdowns.h"

#include <functional>

#include "core/RemainTime.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"

namespace {

// The arguments are taken by value, because the sequence goes on after the caller's own variables
// are gone.
Sequence CountDown(Ref<Label> label, Ref<RemainTime> remainTime, std::function<std::string(TimeSpan)> wording,
                   Ref<TextWidthPosition> follower, Pending<> action) {
  do {
    // Runs once even when no time is left, and the action then follows a second later. The
    // follower comes after the text, so that it goes by the new wording.
    if (label) label->text = wording(remainTime->Time());
    if (follower) follower->Set();
    co_await Seconds(1);
  } while (!remainTime->NoTime());
  action();
}

}  // namespace

Sequence Common::Co_RemainTime(Ref<Label> timeLabel, Ref<RemainTime> remainTime, SysMessageType message,
                               Action<> action) {
  return Co_RemainTime(timeLabel, remainTime, nullptr, message, action);
}

Sequence Common::Co_RemainTime(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Ref<TextWidthPosition> follower,
                               SysMessageType message, Action<> action) {
  // Captures the message by value, since the wording is called after this function has returned.
  auto wording = [message](TimeSpan left) {
    std::string time = SysMessageTableHelper::GetRemainTimeStr(left);
    return message == SysMessageType{} ? time : Format(TextOf(message), time);
  };
  return CountDown(timeLabel, remainTime, wording, follower, action);
}

Sequence Common::Co_RemainTimeSimple(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Action<> action) {
  return Co_RemainTimeSimple(timeLabel, remainTime, nullptr, action);
}

Sequence Common::Co_RemainTimeSimple(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Ref<TextWidthPosition> follower,
                                     Action<> action) {
  return CountDown(timeLabel, remainTime, SysMessageTableHelper::GetSimpleTimeStr, follower, action);
}

Sequence Common::Co_RunOut(Ref<RemainTime> remainTime) {
  do {
    co_await Seconds(1);
  } while (!remainTime->NoTime());
}
