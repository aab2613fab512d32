// Every emoticon's bubble, over and over, with its arrow on one side after the other.
#include "core/settings/ResourceManager.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "match/hud/emoticons/EmoticonAnimation.h"
#include "samples/Stage.h"
#include "tables/TableManager.h"
#include "tables/economy/ShopTables.h"

namespace {

class EmoticonsSample : public Screen {
  void Fill(Layout& layout) override;
  void OnStart() override { Start(Co_Chat()); }

  // Each emoticon has the seat of its place in the table. The layout must offer at least as many
  // seats as the table has rows, as at() throws beyond the last.
  Sequence Co_Chat() {
    for (int round = 0;; ++round) {
      int seat = 0;
      for (const auto& emoticon : Tables().emoticonTable.All()) {
        // The side moves on by one each round: seat 2 has sides 2, 3, 0, 1 and then 2 again.
        Speak(emoticon->PrefabName, seats.at(seat), static_cast<EmoticonAnimation::ArrowDirection>((round + seat) % 4));
        ++seat;
      }
      co_await Seconds(2.5f);
    }
  }

  static void Speak(const std::string& prefab, const Ref<SceneObject>& seat, EmoticonAnimation::ArrowDirection side) {
    // The bubble of the round before goes first, or they would pile up in the seat.
    seat->DestroyChildren();
    auto bubble = ResourceManager::LoadResource<Template>("UI/Prefabs/Emoticon/" + prefab);
    Make<EmoticonAnimation>(bubble, seat)->Setting(side);
  }

  std::vector<Ref<SceneObject>> seats;
};

SCREEN(EmoticonsSample, Screen, WIDGETS(seats))

}  // namespace

SAMPLE(emoticons) {
  Stage::Start();
  Open({.path = "Samples/Emoticons", .layer = UIPanelName::Default});
}
