// Contact sheets of every clip of a player and the umpire, each at eight moments. A page lasts a second: choose one
// with --after.
#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"

namespace {

// Two columns of five strips make ten clips a page, and eight moments of each make eighty figures.
constexpr int StripsInColumn = 5, StripsOnPage = 2 * StripsInColumn, Moments = 8;
// Metres for one figure. A strip is 8 * 1.45 = 11.6 wide, and the columns start 12.5 apart, which
// leaves 0.9 between them.
constexpr Vec2 Cell{1.45f, 2.7f};
// The 7 is the camera's halfHeight below. Change both together, or the captions drift away from
// their strips.
constexpr float CanvasUnitsAMetre = 450 / 7.0f;

class ContactSheet : public Component {
 public:
  void OnStart() override { Start(TurnPages()); }

 private:
  Sequence TurnPages() {
    std::vector<Asset> clips = Assets::All(AssetKind::Clip);
    // A clip whose sheet names no parts gives no figure to dress, so it is left out.
    std::erase_if(clips, [](const Asset& clip) { return !clip.Sheet().Find("parts"); });
    // Sorts by what stands before the colon in the sheet's place. Being stable, it keeps the clips
    // of one such group in their order.
    std::ranges::stable_sort(clips, {}, [](const Asset& clip) { return Split(clip.Sheet().place, ':')[0]; });
    // With 23 clips the pages start at 0, 10 and 20. As 30 is past the end, the next is 0 again.
    for (size_t first = 0;; first = first + StripsOnPage < clips.size() ? first + StripsOnPage : 0) {
      auto begin = clips.begin() + first;
      // The last page may be short: from 20 of 23 it takes three. FillPage gets its own copy of
      // the clips, as it runs on over later frames.
      Restart(filling, FillPage({begin, begin + std::min<size_t>(StripsOnPage, clips.size() - first)}));
      co_await Seconds(1);
    }
  }

  // A strip a frame: dressing them all at once would stall the picture.
  Sequence FillPage(std::vector<Asset> clips) {
    object->DestroyChildren();
    Ref<SceneObject> captions = Make(Template::Parse("<canvas/>"), object);
    for (int i = 0; i < std::ssize(clips); ++i) {
      // Strip 7 goes to the right column, third row: x = 0.8 and y = 4.2 - 2 * 2.7 = -1.2.
      Vec3 corner{i < StripsInColumn ? -11.7f : 0.8f, 4.2f - i % StripsInColumn * Cell.y, 0};
      AddStrip(clips[i], corner);
      auto name = Make<Label>(caption, captions);
      name->text = clips[i].name;
      name->object->position = (corner + Vec3{0.7f, 2.3f, 0}) * CanvasUnitsAMetre;
      co_await NextFrame();
    }
  }

  // A clip or its sheet says what the figure wears and from where it is best seen.
  void AddStrip(const Asset& asset, Vec3 corner) {
    // The clip's own value wins, and the sheet's is the fallback.
    auto hint = [&](const char* name) { return asset.Xml().Get(name, asset.Sheet().Get<std::string>(name)); };
    // With speed 0 the figure stays at the moment at which its only state is played.
    auto person = Template::Parse("<figure is='animator' speed='0' parts='" + hint("parts") + "' turn='0 " +
                                  hint("facing") + " 0'><state name='Shown' clip='" + asset.name + "'/></figure>");
    std::vector<float> moments = MomentsOf(*Clip::Named(asset.name));
    for (int i = 0; i < Moments; ++i) {
      auto figure = Make<Figure>(person, object);
      figure->object->position = corner + Vec3::Right * (i * Cell.x);
      figure->object->Get<Animator>()->Play("Shown", 0, moments[i]);
    }
  }

  // Normalised times, closer together where the clip has more keys.
  static std::vector<float> MomentsOf(const Clip& clip) {
    std::vector<float> keyed, moments;
    for (const Track& track : clip.poses) {
      for (const Track::Key& key : track.keys) keyed.push_back(std::min(key.time / clip.length, 1.0f));
    }
    std::ranges::sort(keyed);
    keyed.erase(std::ranges::unique(keyed).begin(), keyed.end());
    // A second 1 at the end, so that the last moment too has a neighbour to mix with.
    keyed.push_back(1);
    for (int i = 0; i < Moments; ++i) {
      // Walks evenly over the keys, not over time. Keys at 0, 0.1, 0.2 and 1 make three gaps. A
      // clip that ends divides them by 7 and its last figure is at 1. A loop divides by 8 and
      // stops at 0.7, since its end would only repeat its start.
      float along = static_cast<float>(i * (keyed.size() - 2)) / (Moments - (clip.loops ? 0 : 1));
      auto before = static_cast<size_t>(along);
      moments.push_back(Mix(keyed[before], keyed[before + 1], along - before));
    }
    return moments;
  }

  Running filling;
  Ref<Template> caption = Template::Parse("<label font='18'/>");
};

}  // namespace

SAMPLE(clips) {
  // From 30 metres back and 3.15 up, a tilt of 6 degrees meets the origin, as 30 * tan 6° = 3.15.
  // So the middle of the picture is the point from which strips and captions are measured.
  Make(Template::Parse(
      "<camera at='0 3.15 -30' turn='6 0 0' orthographic='true' halfHeight='7' background='#6fa868'/>"));
  SceneObject::Make("Sheet")->Add<ContactSheet>();
}
