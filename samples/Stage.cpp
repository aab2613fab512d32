#include "samples/Stage.h"

#include "app/common/Flight.h"
#include "app/start/AppStarter.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "tables/TableManager.h"

UIManager& Stage::Start() {
  for (const char* name : {ResourceManager::MainPack, ResourceManager::ScenePack}) {
    ResourceManager::Instance()->aabBundles.Set(name, New<AssetBundle>(AssetBundle{name}));
  }
  Vastel::TextManager::Initialize("English");
  AppStarter::AppStart();
  TableManager::Instance()->Load();
  Common::Init();
  (*Samples::startedUp)();
  Make(Template::Named("Samples/Stage"));
  return *UIManager::Instance();
}
