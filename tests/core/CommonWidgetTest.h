// A started client on whose screen a test puts layouts of its own.
#pragma once

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "tests/support/ClientTest.h"

class CommonWidgetTest : public ClientTest {
 protected:
  static Ref<SceneObject> Show(std::string_view xml) { return Make(Template::Parse(xml), UI().defaultTrans); }
  // Gives the first of that class in it.
  template <class T>
  static Ref<T> Show(std::string_view xml) {
    return Show(xml)->GetBelow<T>();
  }

  void TearDown() override { EXPECT_FALSE(WasLogged("lacks")); }
};
