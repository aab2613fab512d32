// Pictures from the web.
#pragma once

#include <string>

#include "engine/base/Action.h"

class Picture;
class Texture;

struct WebPictures {
  // The picture is absent after any failure.
  static void RequsetEventImage(const std::string& url, Action<Ref<Picture>> callback);
  // Shows `tex`, else the picture at `url`, else the default face; the callback hears what the widget then shows.
  static void RequsetWebImage(Ref<Picture> tex, const std::string& url, Ref<Texture> ui, Action<Ref<Picture>> callback);
};
