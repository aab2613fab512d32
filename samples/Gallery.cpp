// Every widget and its states on one page.
#include "engine/scene/Sample.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Slider.h"

class Gallery : public Screen {
  void Fill(Layout& layout) override;
  void OnCreate() override;
  // Each call makes another dialog from the template, as a child of this screen.
  void OpenDialog() { Make(dialog, object); }
  void ShowShare(float share);

  Ref<Slider> slider;
  Ref<ProgressBar> bar;
  std::vector<Ref<Sprite>> dials;
  Ref<Template> dialog;
};

SCREEN(Gallery, Screen, WIDGETS(slider, bar, dials, dialog) EVENTS(OpenDialog))

void Gallery::OnCreate() {
  slider->changed.Add({this, &Gallery::ShowShare});
  // Called once by hand, so that the bar and the dials agree with the slider before it first
  // moves.
  ShowShare(slider->Value());
}

void Gallery::ShowShare(float share) {
  // The bar runs against the slider: a share of 0.25 fills it to 0.75, while each dial shows 0.25.
  bar->SetValue(1 - share);
  for (const Ref<Sprite>& dial : dials) dial->amount = share;
}

SAMPLE(gallery) { Make(Template::Named("Samples/Gallery")); }
