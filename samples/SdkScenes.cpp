// The SDK's own scenes, which the game never opens.
#include "core/text/TextManager.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/SignIn.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"

SAMPLE(SceneStart) { Scenes::Current().Load("SceneStart"); }
SAMPLE(SceneSelectServer) { Scenes::Current().Load("SceneSelectServer"); }

SAMPLE(SceneFBInvite) {
  // No stage starts the client here, so the texts are loaded by hand before the scene needs them.
  Vastel::TextManager::Initialize();
  // The account counts as signed in before the scene loads.
  Phone::SignIn::Current().accounts[Phone::Provider::Facebook] = {.credential = {.token = "sample"}, .signedIn = true};
  std::vector<Phone::SocialAnswer::Fields> friends;
  for (const char* name : {"Robin Vale", "Mina Seo", "Teo Marchetti", "Haru Kondo", "Alexandra Okafor-Lind", "Sam"}) {
    // The size is read before the new entry is added, so the ids run from 40210 to 40215.
    friends.push_back({{"id", std::to_string(40210 + friends.size())}, {"name", name}});
  }
  // The answer is filed under the complete request, fields and picture size included, and has to
  // be there before the scene loads.
  Phone::GameServices::Current()
      .socialAnswers["/me/invitable_friends?fields=id,name,picture.width(128).height(128).type(normal)"]
      .data = friends;
  Scenes::Current().Load("SceneFBInvite");
}
