// Not called by the game: PermissionCheck.
// The first scene: prepares the language and the SDK's texts, shows the maker's splash, and loads the title.
#pragma once

#include "engine/scene/Screen.h"

class Template;

class SceneOBBController : public Screen {
 public:
  static constexpr char SceneName[] = "First";

  // Asks for what the game must be allowed, and then goes to the title. Today's phones need none of it.
  void PermissionCheck();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

  void AskToQuit();
  void GoTitle();

  void ExplainPermissions();
  void AskPermission(size_t index);
  void LeadToSettings();

  Ref<SceneObject> canvas;  // For the SDK's dialogs.
  Ref<SceneObject> backTrans;
  Ref<Template> splash, systemDialog, eulaText, requestPermissionDialog;
  bool toBeRestart = false;  // A required permission has been asked for.
};
