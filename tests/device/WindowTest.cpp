#include <SDL2/SDL.h>

#include <cstring>

#include "engine/device/Display.h"
#include "engine/device/Window.h"
#include "engine/device/X11.h"
#include "tests/support/AppTest.h"

namespace {

struct BackKeyCounter : Component {
  void OnCreate() override { HearBackKey(BackKeyLevel::Page); }
  bool OnBackKey() override { return ++presses > 0; }
  int presses = 0;
};

struct WindowTest : AppTest {
  void Happens(SDL_Event event) {
    SDL_PushEvent(&event);
    window.Poll();
    RunFrames();
  }
  // As X11 tells of it, before SDL or an input method has seen it.
  static void PressX(unsigned number) {
    SDL_SysWMmsg press{.subsystem = SDL_SYSWM_X11};
    press.msg.x11.event.xkey = {.type = KeyPress, .keycode = number};
    SDL_Event event{.syswm = {.type = SDL_SYSWMEVENT, .msg = &press}};
    SDL_PushEvent(&event);
  }
  void Finger(Uint32 type, SDL_FingerID name) {
    Happens({.tfinger = {.type = type, .fingerId = name, .x = 0.25f, .y = 0.1f}});
  }

  static std::vector<int> FingersDown() {
    std::vector<int> numbers;
    for (const Touch& touch : Input::Current().Touches()) {
      if (!touch.IsOver()) numbers.push_back(touch.finger);
    }
    return numbers;
  }

  Window window{{"Test", {200, 100}, true}};
};

TEST_F(WindowTest, FingersGetTheLowestFreeNumberAndCountInTheWindowsPixels) {
  Display::Current().sceneShare = 0.4f;
  window.Poll();
  Finger(SDL_FINGERDOWN, 700);
  Finger(SDL_FINGERDOWN, 31);
  Finger(SDL_FINGERUP, 700);
  EXPECT_THAT(FingersDown(), ElementsAre(2));
  Finger(SDL_FINGERDOWN, 900);
  EXPECT_THAT(FingersDown(), ElementsAre(2, 1));
  EXPECT_THAT(Input::Current().lastTouchPosition, IsNear(Vec2{50, 90}));
  EXPECT_EQ(Display::Current().nativeSize, (Vec2{200, 100}));
}

TEST_F(WindowTest, MinimisingPausesAndLetsGoOfEveryFinger) {
  std::vector<bool> pauses;
  app.pauseChanged.Add({Nobody, [&](bool paused) { pauses.push_back(paused); }});
  Happens({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
  EXPECT_THAT(FingersDown(), ElementsAre(0));
  Happens({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
  Happens({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
  EXPECT_THAT(pauses, ElementsAre(true, false));
  EXPECT_THAT(FingersDown(), ElementsAre());
}

TEST_F(WindowTest, EscapeAndThePhonesKeyGoBackButNotAgainWhileHeld) {
  auto page = SceneObject::Make()->Add<BackKeyCounter>();
  Happens({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}});
  Happens({.key = {.type = SDL_KEYDOWN, .repeat = 1, .keysym = {.sym = SDLK_ESCAPE}}});
  Happens({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_AC_BACK}}});
  EXPECT_EQ(page->presses, 2);
}

TEST_F(WindowTest, AKeyCountsOnceAndAfterTheTextThatItEnds) {
  window.Poll();  // SDL listens to text from its start, until it is told not to.
  std::vector<std::string> heard;
  Input::Current().typed.Add({Nobody, [&](std::string text) { heard.push_back(text); }});
  Input::Current().keyPressed.Add({Nobody, [&](Key key) { heard.push_back(key == Key::Enter ? "Enter" : "Erase"); }});
  const SDL_Event enter{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_RETURN}}};
  SDL_Event blank{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_SPACE}}};
  constexpr unsigned XEnter = 36, XBackspace = 22;

  Happens({.edit = {.type = SDL_TEXTEDITING, .text = "수"}});
  for (SDL_Event event : {enter, SDL_Event{.text = {.type = SDL_TEXTINPUT, .text = "수"}}}) SDL_PushEvent(&event);
  Happens({.edit = {.type = SDL_TEXTEDITING}});
  EXPECT_THAT(heard, ElementsAre("수", "Enter"));

  heard.clear();
  Happens({.edit = {.type = SDL_TEXTEDITING, .text = "김"}});
  SDL_PushEvent(&blank);
  for (const char* text : {" ", "김"}) {
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    std::strcpy(event.text.text, text);
    SDL_PushEvent(&event);
  }
  Happens({.edit = {.type = SDL_TEXTEDITING}});
  EXPECT_THAT(heard, ElementsAre("김", " "));
  heard.clear();

  setenv("XMODIFIERS", "@im=ibus", true);
  PressX(XEnter);
  Happens(enter);
  PressX(XBackspace);
  Happens({.edit = {.type = SDL_TEXTEDITING, .text = "ㄱ"}});
  PressX(XBackspace);
  Happens({.edit = {.type = SDL_TEXTEDITING}});
  unsetenv("XMODIFIERS");
  EXPECT_THAT(heard, ElementsAre("Enter", "Erase")) << "the method used the last one itself";
}

}  // namespace
