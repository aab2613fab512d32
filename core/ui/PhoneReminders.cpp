/*
 * Turns reminders that come due into cards and takes them off again. Play hooks up Show, which
 * adds a card at the end of the vector; Arrange then gives each card its place and restarts the
 * single countdown. A drag or the end of that countdown leads to Dismiss, which removes the front
 * card and arranges the rest.
 */
#include "core/ui/PhoneReminders.h"

#include "core/AudioManager.h"
#include "engine/device/Locale.h"
#include "engine/device/phone/Notifications.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchArea.h"
#include "engine/widgets/Tweens.h"

SCREEN(PhoneReminderCard, Screen,
  WIDGETS(words, lb_Time, lb_Title, lb_Text)
  SETTINGS(nextPlace, smaller, wayOut))
SCREEN(PhoneReminders, Screen, WIDGETS(stack, card) EVENTS(Dismiss))

namespace {

constexpr float GlideSeconds = 0.35f;

PerApp<Ref<PhoneReminders>> shownReminders;
PerApp<bool> isAway;

template <class Kind, class T>
Ref<Kind> Glide(const Ref<SceneObject>& card, T to) {
  const Ref<Kind> tween = Kind::Begin(card, GlideSeconds, to);
  tween->ease = Ease::Out;
  return tween;
}

}  // namespace

void PhoneReminderCard::Setting(const Phone::Reminder& reminder) {
  // A reminder due at 10:00 with a local offset of two hours reads 12:00.
  lb_Time->text = Locale::Current().ShortTime(reminder.due + Clock::Current().localOffset);
  lb_Title->text = reminder.title;
  lb_Text->text = reminder.text;
}

void PhoneReminderCard::TakePlace(int place) {
  constexpr int Seen = 3;
  const float scale = 1 - smaller * place;
  // Only the front card has words and takes touches, and it is the one that Dismiss removes.
  // Places 0 to 2 are visible; from 3 on a card fades out but keeps its turn.
  words->SetActive(place == 0);
  TouchArea::Of(object)->SetEnabled(place == 0);
  Glide<TweenPosition>(object, ToVec3(nextPlace * place));
  Glide<TweenScale>(object, Vec3{scale, scale, 1});
  Glide<TweenAlpha>(object, place < Seen ? 1.0f : 0.0f);
}

void PhoneReminderCard::Leave() {
  Glide<TweenPosition>(object, ToVec3(wayOut))->finished = {this, [this] { object->Destroy(); }};
}

void PhoneReminders::Play() {
  App::Current().pauseChanged.Add({Nobody, [](bool paused) { *isAway = paused; }});
  Phone::Notifications::Current().cameDue.Add({Nobody, Show});
}

void PhoneReminders::Show(const Phone::Reminder& reminder) {
  Ref<PhoneReminders>& shown = *shownReminders;
  if (!shown) {
    shown = Make<PhoneReminders>(Template::Named("UI/Prefabs/PhoneReminders"));
    shown->object->KeepAcrossScenes();
  }
  // Asked before the push, so that several reminders coming due together sound once.
  if (shown->cards.empty()) AudioManager::Instance()->PlaySFX("Sound/FX/Phone_Reminder");
  shown->cards.push_back(Make<PhoneReminderCard>(shown->card, shown->stack));
  shown->cards.back()->Setting(reminder);
  TouchArea::Of(shown->cards.back()->object)->dragEnded.Add({shown, &PhoneReminders::Dismiss});
  shown->Arrange();
}

void PhoneReminders::Arrange() {
  int place = std::ssize(cards);
  // Counts down from the oldest: three cards get 2, 1 and 0.
  for (const auto& each : cards) each->TakePlace(--place);
  Restart(passing, Co_Pass());
}

void PhoneReminders::Dismiss() {
  if (cards.empty()) return;
  cards.back()->Leave();
  cards.pop_back();
  Arrange();
}

Sequence PhoneReminders::Co_Pass() {
  constexpr float SecondsToRead = 4.5f;
  // The reading time begins only once the App is back. After the last card the countdown runs once
  // more, and Dismiss ends the chain on the empty vector.
  co_await While([] { return *isAway; });
  co_await RealSeconds(SecondsToRead);
  Dismiss();
}
