// Sequences that keep a label's remaining time up to date, for the screen to start. They write it once a second; when
// the time has run out they run the action and end, without showing the zero.
#pragma once

#include "engine/base/Action.h"
#include "engine/scene/Sequence.h"

enum class SysMessageType : int32_t;
class Label;
class RemainTime;
class TextWidthPosition;

namespace Common {

// "2h 05m", put into a message's {0} unless that is 0. The follower is placed anew after each text.
Sequence Co_RemainTime(Ref<Label> timeLabel, Ref<RemainTime> remainTime, SysMessageType message = {},
                       Action<> action = {});
Sequence Co_RemainTime(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Ref<TextWidthPosition> follower,
                       SysMessageType message, Action<> action = {});

// "02:05"
Sequence Co_RemainTimeSimple(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Action<> action = {});
Sequence Co_RemainTimeSimple(Ref<Label> timeLabel, Ref<RemainTime> remainTime, Ref<TextWidthPosition> follower,
                             Action<> action);

// Without a label. It takes a second at least, so that a server whose clock lags is not asked again in every frame.
Sequence Co_RunOut(Ref<RemainTime> remainTime);

}  // namespace Common
