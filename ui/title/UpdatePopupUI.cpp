/*
 * Fills the popup for a newer version and handles its two buttons. Setting keeps the action and
 * shows btnNext only for an optional update, so a required one offers no way on but the store.
 * OnClickNext runs the stored action and closes the popup, while OnClickUpdate leaves it open.
 */
#include "ui/title/UpdatePopupUI.h"

#include "app/common/StorePage.h"
#include "core/AudioManager.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Label.h"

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
  contents1->text = GetString(StringTag::AppUpdateTitle);
  contents2->text = GetString(StringTag::Update_Info1);
  updateTitle->text = GetString(StringTag::Update_Info2);
  updateContents->text = Replace(versionInfo, "|", "\n");
  btnConfirmText->text = GetString(StringTag::GoToUpdate);
  btnNextText->text = GetString(StringTag::NotNow);
}

void UpdatePopupUI::OnClickNext() {
  // The action is run before the object is destroyed, since the holder belongs to this screen.
  callback.Take()();
  object->Destroy();
}

void UpdatePopupUI::OnClickUpdate() {
  // The store is asked twice in a row, each time with a number of its own.
  Common::OpenStorePage();
  Common::OpenStorePage();
}
