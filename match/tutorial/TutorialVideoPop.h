// Plays a how-to film over and over, and stops it where there is something to point at and to say.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"
#include "tables/SysMessageType.h"

class Film;
class Label;
class Sprite;
class Texture;

namespace Phone {
class Video;
}

struct TutorialPause {
  void Fill(Layout& layout);

  Ref<SceneObject> obj;  // What it points with. It may be absent.
  float pauseVideoTime = 0;
  float pauseDuration = 0;  // Real seconds.
  SysMessageType Message{};
  bool MessageHide = false;  // When the film goes on.
};

class TutorialVideoPop : public Screen {
 public:
  ENUM_IN_CLASS(E_VIDEO_TYPE, int32_t, HITTING, PITCHING, POWERHITTING)

  // With `tutorial` the match stands still until it closes. A new player is offered OK only at the film's end.
  void SetVideoPop(E_VIDEO_TYPE videoType, bool tutorial);
  void SetOk();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  const std::vector<TutorialPause>& Stops() const;
  void LoadFilm();
  Sequence Co_Play();
  Sequence Co_RunTo(float seconds);
  Sequence Co_Stop(const TutorialPause* stop);
  void Restore(bool hideMessage);

  Ref<Texture> tx_videoTex;
  Ref<Label> lb_Title, lb_Desc;
  Ref<SceneObject> btn_Ok, descObject;
  Ref<Sprite> played;
  std::vector<TutorialPause> HittingPause, PitchingPause, PowerHittingPause;

  E_VIDEO_TYPE type{};
  bool Istutorial = false;
  Ref<Film> film;
  Ref<Phone::Video> video;  // The film's clock.
};
