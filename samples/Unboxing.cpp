// Boxes opening by themselves, one for each kind of light.
#include "engine/paint/Picture.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshRenderer.h"

namespace {

// Opens three boxes in turn and begins again, for as long as its object lives. Each box is awaited
// to its end, so there is one at a time.
class Unboxer : public Component {
 public:
  void OnStart() override { Start(Co_OpenAll()); }

 private:
  Sequence Co_OpenAll() {
    while (true) {
      co_await Co_Open("Box_Champion", "_Legend");
      co_await Co_Open("Box_Normal", "");
      co_await Co_Open("Box_Rare", "_Allstar");
    }
  }

  // The strings are taken by value, because a coroutine goes on after the call that started it.
  // The suffix picks the light: with "_Legend" the tape plays "Tape_UnLock_Legend". "Start" is the
  // one state without a suffix.
  Sequence Co_Open(std::string skin, std::string best) {
    Ref<Animator> box = Make<Animator>(Template::Named("InGame/Box_Class/Box_Class"), object);
    box->object->FindBelow("boxRenderer")->Get<MeshRenderer>()->SetMainTexture(Picture::Named("Texture/3DBox/" + skin));
    co_await Co_Play(box, "Start");
    co_await Co_Play(box, "Tape_UnLock" + best);
    co_await Co_Play(box, "UnBoxing" + best);
    co_await Co_Play(box, "UnBoxing_Idle" + best);
    // Removed before the next box is made in the same place.
    box->object->Destroy();
  }

  Sequence Co_Play(Ref<Animator> box, std::string state) {
    box->Play(state);
    // Holds the sequence until the state has played out, so the next one cannot cut it short.
    co_await While([box] { return !box->HasEnded(); });
  }
};

}  // namespace

SAMPLE(unboxing) {
  Make(Template::Parse("<canvas><sprite style='Backdrop'/></canvas>"));
  SceneObject::Make("Unboxer")->Add<Unboxer>();
}
