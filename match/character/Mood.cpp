#include "match/character/Mood.h"

#include "engine/base/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/Animator.h"

namespace {

constexpr float ChangeInAStep = 0.06f;

}  // namespace

void Mood::Set(const Ref<SceneObject>& model, Feeling feeling) {
  const Ref<Mood> mood = model->GetOrAdd<Mood>();
  mood->animator = model->Get<Animator>();
  mood->wanted = feeling;
}

void Mood::OnFixedAnimate() {
  if (share != float(wanted)) Show(MoveTowards(share, float(wanted), ChangeInAStep));
}

// Whoever comes back has got over it.
void Mood::OnHide() {
  wanted = Calm;
  if (share != 0) Show(0);
}

void Mood::Show(float newShare) { animator->SetFloat("Mood", share = newShare); }
