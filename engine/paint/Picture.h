// A picture that sprites, textures and materials show. Its size is known at once; it is painted when first drawn.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Assets.h"
#include "engine/base/Ref.h"
#include "engine/paint/Image.h"

class Easel;

class Picture {
 public:
  // The margins, in pixels, that keep their size when the picture is stretched in nine slices.
  struct Border {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;

    bool IsEmpty() const { return left == 0 && top == 0 && right == 0 && bottom == 0; }
  };

  // As an asset, a picture is a .png or .jpg file; a path without a file falls back on the recipes.
  static constexpr AssetKind Kind = AssetKind::Picture;
  static Ref<Picture> Load(const Asset& file);
  static Ref<Picture> Fallback(std::string_view path) { return Named(path); }

  // `prepare` runs once, on the main thread, when the picture is first drawn. The work that it gives may run on any
  // thread, so that holds plain data only: no Ref, and nothing of an App.
  using Work = std::function<Image()>;
  static Ref<Picture> Painted(std::string_view name, int width, int height, std::function<Work()> prepare);

  static Ref<Picture> FromImage(Image image, std::string_view name = {});
  // A sprite by its bare name ("Btn_Gold") or a texture by its path ("Texture/Face/Face_Default"); absent if unknown.
  // Give the whole path: a family such as "Texture/Face/*" is told by its folder. While a picture is in use, its name
  // gives that same one again, so do not change it.
  static Ref<Picture> Named(std::string_view name);
  // A coloured shape with initials, made from the name, for a picture that nobody has drawn.
  static Ref<Picture> StandIn(std::string_view name, int width, int height);
  // A picture whose contents the renderer draws.
  static Ref<Picture> RenderTarget(int width, int height, std::string_view name = {});

  // Painted on first use, which this waits for; an Easel does not. A faulty recipe is logged and gives a stand-in.
  const Image& Pixels() const;
  // Whether that would not have to wait.
  bool IsPainted() const;

  std::string name;
  int width = 0;
  int height = 0;
  Border border;
  bool isRenderTarget = false;
  bool isStandIn = false;
  Ref<Picture> meanwhile;  // What a mesh wears until this one is painted.
  // The renderer's own; released with the picture.
  std::shared_ptr<void> onGpu;

 private:
  friend class Easel;
  struct Job;

  const std::shared_ptr<Job>& PreparedJob() const;

  std::function<Work()> prepare;
  mutable std::shared_ptr<Job> job;
  mutable std::shared_ptr<const Image> pixels;
};
