// What the game hands over to the phone without waiting for an answer.
#pragma once

#include "engine/base/Enum.h"
#include "engine/device/phone/Service.h"

namespace Phone {

ENUM(Impact, int8_t, Light, Medium, Heavy)

struct Shared {
  std::string title, text;
  std::string file, fileType;  // One of the LocalFiles and its MIME type, or both empty.
};

class System : public Service<System> {
 public:
  void OpenUrl(const std::string& url);         // In whatever application takes it: browser, mail, store.
  void OpenBrowserTab(const std::string& url);  // Over the game.
  void OpenStorePage(const std::string& url);
  void OpenAppSettings();
  void Share(const Shared& shared);
  void ShowToast(const std::string& text);
  void Vibrate(Impact impact);

  void Quit();
  void Restart();  // Quits; whoever runs the App then makes a new one.

  // For whoever runs the App. They hear on the next frame, and must check an address before they open it.
  Event<const std::string&> urlOpened, toastShown;
  bool restartRequested = false;

 private:
  void Open(std::string what, const std::string& url);
};

}  // namespace Phone
