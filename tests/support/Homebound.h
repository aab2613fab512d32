// Somebody who wants to get back to the lobby from a real-time match. They answer every box and the title's questions,
// and leave the screens after a match. They act by a finger, so what covers a button keeps them there.
#pragma once

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Toggle.h"
#include "tests/support/Player.h"
#include "ui/pairing/MatchSearchUI.h"

class Homebound : public Screen {
 public:
  static Ref<Homebound> Sit() {
    const Ref<SceneObject> seat = SceneObject::Make("Homebound");
    seat->KeepAcrossScenes();
    const Ref<Homebound> person = seat->Add<Homebound>();
    person->Start(person->Co_Tap());
    return person;
  }

  // In the lobby, with no search and no box before it.
  static bool IsHome() {
    const ControllerManager& scenes = *ControllerManager::Instance();
    const Ref<UIManager> ui = UIManager::Instance();
    return scenes.currentState == GameState::Lobby && scenes.IsSceneLoad() &&
           !LoadingManager::Instance()->IsLoading() && !ui->GetPopupComponent<MatchSearchUI>() &&
           !ui->GetPopupComponent<DefaultPopupUI>();
  }

  // For the message of a test in which they are stuck.
  static std::string Whereabouts() {
    return Format("in the scene {0}, before {1}", ControllerManager::Instance()->currentState,
                  Join(Player(App::Current()).Texts(), " | "));
  }

  std::vector<std::string> buttons = {"OKBtn",   "check_age", "ConfirmButton", "btnGuestLogin", "btnGameOut",
                                      "btnExit", "btnOk",     "tap",           "touch"};

 private:
  Sequence Co_Tap() {
    const Player eyes(App::Current(), Player::Inspects::No);
    for (;; co_await RealSeconds(1)) {
      for (const std::string& name : std::vector(buttons)) {
        const Ref<SceneObject> popup =
            UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
        const Ref<SceneObject> button = popup && !IsHome() ? popup->FindBelow(name) : nullptr;
        if (!button || !eyes.CanTap(button)) continue;
        if (const Ref<Toggle> box = button->Get<Toggle>(); box && box->IsOn()) continue;
        const Vec2 pixel = eyes.PixelOf(button);
        for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
          Input::Current().Report(Touch{1, stage, pixel});
          co_await NextFrame();
        }
      }
    }
  }
};
