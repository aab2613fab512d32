// The clipboard: the App's own, until a window puts the desktop's in its place.
#pragma once

#include <functional>

#include "engine/device/phone/Service.h"

namespace Phone {

class Clipboard : public Service<Clipboard> {
 public:
  std::function<std::string()> Read = [this] { return text; };
  std::function<void(const std::string&)> Write = [this](const std::string& copied) { text = copied; };

 private:
  std::string text;
};

}  // namespace Phone
