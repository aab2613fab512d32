#include "services/scenes/SceneFBInviteController.h"

#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"

SCREEN(SceneFBInviteController, SdkScene, WIDGETS(friendPanel) EVENTS(OnCloseButton))

void SceneFBInviteController::OnStart() {
  GameServiceSocial::LoadFBInvitableFriendsList({this, &SceneFBInviteController::ShowFriends});
}

void SceneFBInviteController::ShowFriends(GameServiceResult, GameServiceSocial::Players friends) {
  if (!canvas) return;
  Ref<SceneObject> list = PartAt(canvas, "Scroll View/Viewport/FriendsContent");
  for (int i = 0; i < friends.Count(); ++i) {
    Ref<SceneObject> row = Make(friendPanel, list);
    row->name = ToText(i);
    row->GetBelow<Label>()->text = Format("{0}({1})", friends[i]->name, friends[i]->id);
    if (friends[i]->photo) row->GetBelow<Texture>()->picture = friends[i]->photo;
  }
}

// That scene is the menu of a game that uses this sample. Ours has none, so the load is logged and this scene stays.
void SceneFBInviteController::OnCloseButton() { Scenes::Current().Load("SceneGameService"); }
