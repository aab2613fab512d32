#include "engine/paint/Picture.h"

#include <algorithm>
#include <map>

#include "engine/base/Failure.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/paint/PictureJob.h"
#include "engine/paint/RecipeBook.h"

namespace {

using Painting::Recipe;
using Painting::RecipeBook;

Ref<Picture> Sized(std::string_view name, int width, int height) {
  Ref<Picture> picture = New<Picture>();
  picture->name = name;
  picture->width = std::clamp(width, 1, Image::MaxSide);
  picture->height = std::clamp(height, 1, Image::MaxSide);
  return picture;
}

// One picture for all who ask at the same time, so that it is painted and sent to the graphics card once.
template <class Make>
Ref<Picture> Shared(const std::string& key, Make make) {
  // Each caller passes a lambda of its own type, so Named and StandIn have a map apiece and their
  // keys cannot clash. Weak entries keep no picture alive; dead ones are swept out on the next
  // miss.
  static std::map<std::string, Weak<Picture>> inUse;
  if (const auto found = inUse.find(key); found != inUse.end() && found->second) return found->second.Lock();
  std::erase_if(inUse, [](const auto& entry) { return !entry.second; });
  Ref<Picture> picture = make();
  inUse[key] = picture;
  return picture;
}

bool IsCapital(char32_t character) { return character >= 'A' && character <= 'Z'; }

// Of the last two words, which say most: "Texture/Shop/Thu_GoldPack" gives "GP".
std::string Initials(std::string_view name) {
  std::u32string initials;
  char32_t previous = ' ';
  for (char32_t character : Unicode::ToCodePoints(LastName(name))) {
    // A letter starts a word after anything but a letter, or as a capital after a small one:
    // "GoldPack" gives G and P, but "ABC" gives A alone.
    const bool startsWord = !Unicode::IsLetter(previous) || (IsCapital(character) && !IsCapital(previous));
    if (startsWord && Unicode::IsLetter(character)) initials += character;
    previous = character;
  }
  if (initials.size() > 2) initials.erase(0, initials.size() - 2);
  return initials.empty() ? "?" : ToUpper(Unicode::FromCodePoints(initials));
}

Image PaintStandIn(const std::string& name, int width, int height) {
  std::optional<Recipe> recipe = RecipeBook::Shipped().Find("StandIn");
  if (!recipe) Fail("The recipe of the stand-ins is missing");
  recipe->width = width;
  recipe->height = height;
  // Find has already set name to the recipe's own; the later value wins in a Scope, so this one
  // shows.
  recipe->values.Set("name", name);
  recipe->values.Set("initials", Initials(name));
  return RecipeBook::Shipped().Paint(*recipe);
}

}  // namespace

Ref<Picture> Picture::Load(const Asset& file) {
  if (!file) return {};
  const std::shared_ptr<const Image> image = file.Cached<Image>([&] {
    std::optional<Image> decoded = Image::Decode(file.Read());
    if (!decoded) Fail(file.File() + " is no picture");
    return std::move(*decoded);
  });
  Ref<Picture> picture = Sized(file.name, image->width, image->height);
  picture->pixels = image;
  return picture;
}

Ref<Picture> Picture::Painted(std::string_view name, int width, int height, std::function<Work()> prepare) {
  Ref<Picture> picture = Sized(name, width, height);
  picture->prepare = std::move(prepare);
  return picture;
}

Ref<Picture> Picture::FromImage(Image image, std::string_view name) {
  // Reads the size before the image is moved away. An empty image with sides of 0 is clamped to 1
  // by 1, which the blank one matches.
  Ref<Picture> picture = Sized(name, image.width, image.height);
  picture->pixels = std::make_shared<const Image>(image.rgba.empty() ? Image::Blank(1, 1) : std::move(image));
  return picture;
}

Ref<Picture> Picture::Named(std::string_view name) {
  return Shared(std::string(name), [&]() -> Ref<Picture> {
    if (const Asset file = Assets::Find(Kind, name)) return Load(file);
    const std::optional<Recipe> recipe = RecipeBook::Shipped().Find(name);
    if (!recipe) return {};
    Ref<Picture> picture = Painted(recipe->name, recipe->width, recipe->height,
                                   [recipe = *recipe] { return RecipeBook::Shipped().Prepare(recipe); });
    picture->border = recipe->border;
    return picture;
  });
}

Ref<Picture> Picture::StandIn(std::string_view name, int width, int height) {
  return Shared(std::to_string(width) + " by " + std::to_string(height) + " for " + std::string(name), [&] {
    Ref<Picture> picture = Sized(name, width, height);
    picture->isStandIn = true;
    return picture;
  });
}

Ref<Picture> Picture::RenderTarget(int width, int height, std::string_view name) {
  Ref<Picture> picture = Sized(name, width, height);
  picture->isRenderTarget = true;
  return picture;
}

const Image& Picture::Pixels() const {
  if (!pixels && isRenderTarget) pixels = std::make_shared<const Image>(Image::Blank(width, height));
  if (!pixels && prepare) {
    PreparedJob()->Run();
    Guard([done = std::exchange(job, {}), this] {
      if (done->failure) std::rethrow_exception(done->failure);
      pixels = std::make_shared<const Image>(std::move(done->image));
    });
  }
  if (!pixels) pixels = std::make_shared<const Image>(PaintStandIn(name, width, height));
  return *pixels;
}

bool Picture::IsPainted() const { return pixels || isRenderTarget || (job && job->isDone); }

const std::shared_ptr<Picture::Job>& Picture::PreparedJob() const {
  if (job) return job;
  job = std::make_shared<Job>();
  try {
    job->work = prepare();
  } catch (...) {
    // Kept for Pixels to rethrow. As isDone is set, Run returns before it would call the empty
    // work.
    job->failure = std::current_exception();
    job->isDone = true;
  }
  return job;
}
