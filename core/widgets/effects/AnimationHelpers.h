// Small components that layouts carry beside an animation.
#pragma once

#include <string>

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class Animator;
class Sprite;
class Widget;

// Keeps the widget of its object in this colour. An animation may drive the colour of either.
class UIColorWrapper : public Screen {
 public:
  Color color;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnLateFrame() override;

  Ref<Widget> widget;
  Color written;  // What the widget was left with.
};

// Keeps the sprite of its object at this size, in whole units. It begins with the sprite's.
class UISlicedSpriteAnimation : public Screen {
 public:
  float m_width = 0, m_height = 0;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnLateFrame() override;

  Ref<Sprite> sprite;
};

// The event AniEnd switches the animator of its object off, until the object is shown again.
class AnimationEnable : public Screen {
 public:
  void AniEnd();

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
  void OnShow() override;

  Ref<Animator> anim;
};

// Lets a clip make a sound:  <event time="0.5" name="OnSoundPlayPath" argument="Sound/FX/Effect_CardOpen"/>
class AnimationSound : public Screen {
 private:
  void Fill(Layout& layout) override;

  void OnSoundPlayPath(std::string path);
};

ENUM(HapticTypes, int32_t, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, None)

// The phone knocks whenever the object is shown, if the player lets it.
class EnableHaptic : public Screen {
 public:
  HapticTypes hapticTypes = HapticTypes::Selection;

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
};
