// A tour of the stadiums: each for a second from behind the plate, from above, and from the grass through a long lens.
#include "engine/base/Assets.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

namespace {

constexpr std::string_view Cameras[] = {
    "<camera at='0 3.5 -11' turn='-3 0 0' fieldOfView='46' nearest='0.3'/>",
    "<camera at='0 105 -70' turn='34 0 0' fieldOfView='54' nearest='1'/>",
    "<camera at='-48 1.6 72' turn='-1 18 0' fieldOfView='25' nearest='0.3'/>",
};

std::string SceneName(int number) { return (number < 10 ? "Stadium0" : "Stadium") + std::to_string(number); }

class Tour : public Component {
 public:
  void OnStart() override { Start(Co_Tour()); }

 private:
  Sequence Co_Tour() {
    for (int number = 1;; ++number) {
      if (!Assets::Find(AssetKind::Scene, SceneName(number))) number = 1;
      co_await Co_Visit(SceneName(number));
    }
  }

  Sequence Co_Visit(std::string scene) {
    Scenes::Current().Load(scene, LoadSceneMode::Additive);
    for (std::string_view camera : Cameras) {
      object->DestroyChildren();
      Make(Template::Parse(std::string(camera)), object);
      co_await Seconds(1);
    }
    Scenes::Current().Find(scene)->Destroy();
  }
};

}  // namespace

SAMPLE(stadiums) { SceneObject::Make("Tour")->Add<Tour>(); }
