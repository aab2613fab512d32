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
  // What an input method is making of the keys, and what it has made.
  static SDL_Event Making(const char* text) {
    SDL_Event event{.edit = {.type = SDL_TEXTEDITING}};
    std::strcpy(event.edit.text, text);
    return event;
  }
  static SDL_Event Made(const char* text) {
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    std::strcpy(event.text.text, text);
    return event;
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

  // Each key with what SDL tells of it, all within a frame.
  constexpr unsigned XBackspace = 22, XEnter = 36, XA = 38, XBlank = 65;
  using Press = std::pair<unsigned, std::vector<SDL_Event>>;
  auto hears = [&](const std::vector<Press>& presses) {
    heard.clear();
    for (const auto& [number, told] : presses) {
      PressX(number);
      for (SDL_Event event : told) SDL_PushEvent(&event);
    }
    window.Poll();
    RunFrames();
    return heard;
  };
  const SDL_Event enter{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_RETURN}}};
  const SDL_Event blank{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_SPACE}}};
  EXPECT_THAT(hears({{XA, {Making("수")}}, {XEnter, {enter, Made("수"), Making("")}}}), ElementsAre("수", "Enter"));
  EXPECT_THAT(hears({{XA, {Making("김")}}, {XBlank, {blank, Made(" "), Made("김"), Making("")}}}),
              ElementsAre("김", " "));

  setenv("XMODIFIERS", "@im=ibus", true);
  EXPECT_THAT(hears({{XEnter, {enter}}}), ElementsAre("Enter"));
  EXPECT_THAT(hears({{XA, {Making("ㅁ")}}, {XBackspace, {Making("")}}, {XBackspace, {Making("")}}}),
              ElementsAre("Erase"))
      << "the method used the first one itself";
  EXPECT_THAT(hears({{XA, {Making("ㅁ")}}, {XEnter, {Making(""), Made("ㅁ"), Making("")}}}),
              ElementsAre("ㅁ", "Enter"));
  EXPECT_THAT(hears({{XA, {Making("啊")}}, {XEnter, {Made("啊"), Making("")}}}), ElementsAre("啊"))
      << "in Chinese and Japanese, the key only accepts a word";
  EXPECT_THAT(hears({{XA, {Making("你")}}, {XEnter, {Making(""), Made("你")}}}), ElementsAre("你"))
      << "whichever of the two is told first";
  unsetenv("XMODIFIERS");
}

}  // namespace
