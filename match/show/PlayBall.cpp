#include "match/show/PlayBall.h"

#include "core/CommonDefine.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"

SCREEN(PlayBall, Screen, )

void PlayBall::SetPlayBall() {
  if (hasOpened) return InGame().OnGameStart();
  hasOpened = true;
  object->Show();
  Start(Co_PlayBall());
}

Sequence PlayBall::Co_PlayBall() {
  constexpr float ShownSeconds = 2.7f;
  PlayEffect("Voice_PlayBall");
  if (IsRealTime()) {
    // The server's answer starts play.
    co_await InGame().SendSyncProtocol({Nobody, [] { Battle().SendGameStartQ(); }}, ConnectionWaitTime::gameStart);
  } else {
    InGame().OnGameStart();
  }
  co_await Seconds(ShownSeconds);
  object->Hide();
}
