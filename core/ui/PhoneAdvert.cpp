#include "core/ui/PhoneAdvert.h"

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/phone/Adverts.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

SCREEN(PhoneAdvert, Screen, WIDGETS(sponsors, elapsed, lb_Seconds) ROWS(sponsors, 3))

namespace {

constexpr float AdvertSeconds = 2;

PerApp<Ref<PhoneAdvert>> shownAdvert;
PerApp<int> shownSoFar;

void Close() {
  if (const Ref<PhoneAdvert> advert = *shownAdvert) advert->object->Destroy();
}

}  // namespace

void PhoneAdvert::Play() {
  Phone::Adverts& phone = Phone::Adverts::Current();
  phone.length = Clock::Span(AdvertSeconds);
  phone.happened.Add({Nobody, [](Phone::AdvertEvent event) {
                        if (event == Phone::AdvertEvent::Displayed) Show(Phone::Adverts::Current().length);
                        if (event == Phone::AdvertEvent::Closed) Close();
                      }});
}

void PhoneAdvert::Show(TimeSpan length) {
  Close();
  const auto advert = *shownAdvert = Make<PhoneAdvert>(Template::Named("UI/Prefabs/PhoneAdvert"));
  advert->object->KeepAcrossScenes();
  advert->sponsors[(*shownSoFar)++ % advert->sponsors.size()]->Show();
  AudioManager::Instance()->PlaySFX("Sound/FX/Phone_Advert");
  advert->Start(advert->Co_CountDown(length.TotalSeconds()));
}

Sequence PhoneAdvert::Co_CountDown(float seconds) {
  const TimeSpan start = Clock::Current().realTime;
  for (float past = 0; past < seconds; past = (Clock::Current().realTime - start).TotalSeconds()) {
    elapsed->SetValue(past / seconds);
    lb_Seconds->text = ToText(CeilToInt(seconds - past));
    co_await NextFrame();
  }
  elapsed->SetValue(1);
}
