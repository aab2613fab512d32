// A started client in which the SDK's dialogs are opened, with a scripted server behind it.
#pragma once

#include "app/global/PhoneDialogs.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Service.h"
#include "engine/scene/Template.h"
#include "tests/net/SessionTest.h"
#include "ui/title/QuintaroDialogController.h"

class DialogTest : public SessionTest {
 protected:
  DialogTest() { ResizeScreen({1600, 900}); }
  ~DialogTest() override { EXPECT_FALSE(WasLogged("lacks")) << "A layout lacks a part that the code asks for"; }

  static Ref<Template> Sdk(const std::string& name) { return Template::Named("UI/Sdk/" + name); }
  static void ResizeScreen(Vec2 size) { Display::Current().nativeSize = size; }
  bool IsCanvasClear() const { return canvas->ChildCount() == 0; }
  bool IsEnabled(std::string_view button) const { return player.Find<TouchArea>(button)->interactable; }
  // What the callbacks have been told since it was last asked.
  std::string Told() { return Join(std::exchange(told, {}), "; "); }

  const Ref<SceneObject> canvas = PhoneDialogs::Current().canvas;
  const Ref<QuintaroDialogController> controller = PhoneDialogs::Current().dialogController;
};
