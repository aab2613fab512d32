/*
 * Records what the game asks of the phone and lets listeners see part of it. Opened addresses and
 * toasts are also announced by later events, whereas settings, vibration and sharing are only
 * noted.
 */
#include "engine/device/phone/System.h"

namespace Phone {

void System::OpenUrl(const std::string& url) { Open("System.OpenUrl", url); }
void System::OpenBrowserTab(const std::string& url) { Open("System.OpenBrowserTab", url); }
void System::OpenStorePage(const std::string& url) { Open("System.OpenStorePage", url); }
void System::OpenAppSettings() { Note("System.OpenAppSettings"); }
void System::Vibrate(Impact impact) { Note("System.Vibrate", {ToText(impact)}); }

void System::Share(const Shared& shared) {
  Note("System.Share", {shared.title, shared.text, shared.file, shared.fileType});
}

void System::ShowToast(const std::string& text) {
  Note("System.ShowToast", {text});
  Later([this, text] { toastShown(text); });
}

void System::Quit() {
  Note("System.Quit");
  App::Current().Quit();
}

void System::Restart() {
  Note("System.Restart");
  // Set before quitting, as this flag is all that tells a restart from a plain Quit.
  restartRequested = true;
  App::Current().Quit();
}

// The three ways to open an address differ only in the name they are recorded under; `urlOpened`
// does not say which it was.
void System::Open(std::string what, const std::string& url) {
  Note(std::move(what), {url});
  Later([this, url] { urlOpened(url); });
}

}  // namespace Phone
