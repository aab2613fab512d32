#include "match/tutorial/TutorialVideoPop.h"

#include "app/common/Graphics.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/PopupBase.h"
#include "engine/device/phone/Video.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/PitcherCountdown.h"
#include "match/tutorial/Film.h"
#include "match/tutorial/TutorialRule.h"
#include "tables/SysMessageTable.h"

namespace {

struct HowTo {
  const char* clip;
  SysMessageType title, caption;
};

// By E_VIDEO_TYPE.
constexpr HowTo HowTos[] = {
    {"Video/ZEZ_Tutorial_A", SysMessageType::Tutorial_Batting_Popup_Title, SysMessageType::Tutorial_Batting_Popup_Desc},
    {"Video/ZEZ_Tutorial_B", SysMessageType::Tutorial_Pitching_Popup_Title,
     SysMessageType::Tutorial_Pitching_Popup_Desc},
    {"Video/ZEZ_Tutorial_C", SysMessageType::Tutorial_PowerBattingTitle, SysMessageType::Tutorial_Batting_Popup_Desc},
};

constexpr float SecondsToPrepare = 10;

}  // namespace

SCREEN(TutorialVideoPop, Screen,
  WIDGETS(tx_videoTex, lb_Title, lb_Desc, btn_Ok, descObject, played, HittingPause, PitchingPause, PowerHittingPause))
SCREEN_PATH(TutorialVideoPop, "UI/Prefabs/InGame/Tutorial/TutorialVideoPop")

void TutorialPause::Fill(Layout& layout) {
  OPTIONAL(obj)
  SETTINGS(pauseVideoTime, pauseDuration, Message, MessageHide)
}

void TutorialVideoPop::SetVideoPop(E_VIDEO_TYPE videoType, bool tutorial) {
  type = videoType;
  Istutorial = tutorial;
  if (tutorial) Clock::Current().timeScale = 0;
  if (InGameController::Instance()) Hud().pitcherCountdown->LoopSoundOff();

  const HowTo& howTo = HowTos[+type];
  lb_Title->text = TextOf(howTo.title);
  lb_Desc->text = TextOf(howTo.caption);
  Start(Co_Play());
}

void TutorialVideoPop::LoadFilm() {
  const char* clip = HowTos[+type].clip;
  film = ResourceManager::CreateSceneObject(clip, false)->Get<Film>();
  Phone::Films::Current().lengths[clip] = Clock::Span(film->Length());
}

void TutorialVideoPop::SetOk() {
  btn_Ok->Show();
  object->Get<PopupBase>()->SetBackKeyAction(BackKeyAction::Callback, {this, [this] { object->Destroy(); }});
}

void TutorialVideoPop::OnDestroy() {
  if (film) film->object->Destroy();
  if (!Istutorial) return;
  Clock::Current().timeScale = 1;
  Common::SetTargetFrameRate(SaveData::Instance()->GameFrame());
}

const std::vector<TutorialPause>& TutorialVideoPop::Stops() const {
  return type == E_VIDEO_TYPE::HITTING    ? HittingPause
         : type == E_VIDEO_TYPE::PITCHING ? PitchingPause
                                          : PowerHittingPause;
}

Sequence TutorialVideoPop::Co_Play() {
  descObject->Hide();
  // It brings a whole ballpark: the popup opens, the film loads and its first picture is taken in a frame each. There
  // is a way out even if it cannot be loaded.
  co_await NextFrame();
  Guard([this] { LoadFilm(); });
  video = New<Phone::Video>();
  video->Prepare(HowTos[+type].clip);
  const TimeSpan limit = Clock::Current().realTime + Clock::Span(SecondsToPrepare);
  co_await While([this, limit] { return !video->IsPrepared() && Clock::Current().realTime < limit; });
  if (!video->IsPrepared()) co_return SetOk();
  tx_videoTex->picture = film->camera->target;

  if (Istutorial) Common::SetTargetFrameRate(FrameOption::FPS60);
  if (!Istutorial || !TutorialRule::IsFirstMatch()) SetOk();
  for (;;) {
    video->Play();
    for (const TutorialPause& stop : Stops()) {
      co_await Co_RunTo(stop.pauseVideoTime);
      co_await Co_Stop(&stop);
    }
    co_await Co_RunTo(film->Length());
    video->Stop();
    descObject->Hide();
    SetOk();
  }
}

// It ends with the film at rest on that very moment, wherever the last frame has left the clock.
Sequence TutorialVideoPop::Co_RunTo(float seconds) {
  for (float now = -1; now < seconds;) {
    now = video->IsPlaying() ? std::min(float(video->Position().TotalSeconds()), seconds) : seconds;
    if (now == seconds) video->Pause();
    film->RunTo(now);
    played->amount = now / film->Length();
    co_await NextFrame();
  }
  film->RunTo(seconds);
}

Sequence TutorialVideoPop::Co_Stop(const TutorialPause* stop) {
  if (stop->obj) stop->obj->Show();
  descObject->Hide();
  if (stop->Message != SysMessageType{}) {
    lb_Desc->text = TextOf(stop->Message);
    descObject->Show();
  }
  co_await RealSeconds(stop->pauseDuration);
  if (stop->obj) stop->obj->Hide();
  Restore(stop->MessageHide);
}

void TutorialVideoPop::Restore(bool hideMessage) {
  video->Play();
  if (hideMessage) descObject->Hide();
}
