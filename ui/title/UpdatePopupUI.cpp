#include "ui/title/UpdatePopupUI.h"

#include "core/AudioManager.h"
#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/phone/System.h"
#include "engine/widgets/Label.h"

namespace {

constexpr int RandomSteps = 1'000'000;

// The random number keeps the store from showing a page that it remembers, without the update.
void OpenStorePage() {
  int reload = App::Current().random.Range(0, RandomSteps);
  Phone::System::Current().OpenUrl(
      Format("{0}?id={1}&reload=0.{2:D6}", Settings::Get("storePageUrl"), Settings::Get("bundleIdentifier"), reload));
}

}  // namespace

SCREEN(UpdatePopupUI, Screen,
  WIDGETS(title, contents1, contents2, updateTitle, updateContents, btnNext, btnNextText, btnConfirmText)
  EVENTS(OnClickNext, OnClickUpdate))
SCREEN_PATH(UpdatePopupUI, "UI/Prefabs/UpdatePopupUI")

void UpdatePopupUI::OnStart() { AudioManager::Instance()->PlayUINormalClk(); }

void UpdatePopupUI::Setting(Action<> goOn, bool isOption, std::string_view versionInfo) {
  using namespace Vastel::TextManager;
  callback = std::move(goOn);
  btnNext->SetActive(isOption);

  title->text = GetString(StringTag::AppUpdateTitle);
  contents1->text = GetString(isOption ? StringTag::UpdateOptional : StringTag::UpdateRequired);
  contents2->text = GetString(StringTag::Update_Info1);
  updateTitle->text = GetString(StringTag::Update_Info2);
  updateContents->text = Replace(versionInfo, "|", "\n");
  btnConfirmText->text = GetString(StringTag::GoToUpdate);
  btnNextText->text = GetString(StringTag::NotNow);
}

void UpdatePopupUI::OnClickNext() {
  callback.Take()();
  object->Destroy();
}

void UpdatePopupUI::OnClickUpdate() {
  // The store is asked twice in a row, each time with a number of its own.
  OpenStorePage();
  OpenStorePage();
}
