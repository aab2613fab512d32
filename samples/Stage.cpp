#include "samples/Stage.h"

#include "app/common/Flight.h"
#include "app/start/AppStarter.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "engine/base/Assets.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "tables/TableManager.h"

namespace {

bool HasElement(const XmlNode& node, std::string_view tag) {
  return node.tag == tag ||
         std::ranges::any_of(node.children, [&](const XmlNode& child) { return HasElement(child, tag); });
}

void StartClient() {
  for (const char* name : {ResourceManager::MainPack, ResourceManager::ScenePack}) {
    ResourceManager::Instance()->aabBundles.Set(name, New<AssetBundle>(AssetBundle{name}));
  }
  Vastel::TextManager::Initialize("English");
  AppStarter::AppStart();
  TableManager::Instance()->Load();
  Common::Init();
  (*Samples::startedUp)();
}

}  // namespace

UIManager& Stage::Start() {
  StartClient();
  Make(Template::Named("Samples/Stage"));
  return *UIManager::Instance();
}

void Stage::OpenLayout(const std::string& name) {
  StartClient();
  Make(Template::Named(name), Make(Template::Parse("<canvas/>")));
}

bool Stage::IsScenery(const std::string& scene) {
  const XmlNode& root = Assets::Find(AssetKind::Scene, scene).Xml();
  return HasElement(root, "mesh") && !HasElement(root, "camera");
}

void Stage::OpenScenery(const std::string& scene) {
  Scenes::Current().Load(scene, LoadSceneMode::Additive);
  Make(Template::Parse("<camera at='0 9 -14' turn='3 0 0' fieldOfView='54' nearest='0.3'/>"));
}
