// The stand-in phone's reminders, which come due while the game is away: a stack of cards at the top of the screen, the
// newest in front. Each goes by itself or at a touch, and uncovers the next.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;

namespace Phone {
struct Reminder;
}

class PhoneReminderCard : public Screen {
 public:
  void Setting(const Phone::Reminder& reminder);
  // Glides there: 0 is the front.
  void TakePlace(int place);
  void Leave();

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> words;
  Ref<Label> lb_Time, lb_Title, lb_Text;
  Vec2 nextPlace, wayOut;  // From the front: where the next one lies, and where it leaves.
  float smaller = 0;       // Than the one in front.
};

class PhoneReminders : public Screen {
 public:
  // From now on this App's reminders are seen.
  static void Play();
  static void Show(const Phone::Reminder& reminder);

 private:
  void Fill(Layout& layout) override;
  void Arrange();
  void Dismiss();
  Sequence Co_Pass();

  Ref<SceneObject> stack;
  Ref<Template> card;

  std::vector<Ref<PhoneReminderCard>> cards;  // The front one is the last.
  Running passing;
};
