/*
 * Collects what the game hands out, each method as a short walk of taps from the home page. Many
 * first look for a badge or button and leave at once without it, while the star box goes by the
 * account. Try lets a missing button pass, and TapAll goes on until none is left. No method walks
 * home, as Do sees to that after each habit.
 */
#include "engine/base/Format.h"
#include "model/progress/CrestmarkBoxData.h"
#include "tests/app/month/Regular.h"

void Regular::TakeMail() {
  if (!Shows("mailAlert")) return;
  Tap("btn_Mail");
  Try("btn_All");
}

void Regular::WatchAdverts() {
  if (!Try("btn_Ad")) return;
  TapAll("btn_Receive");
}

void Regular::TakeTheTimedGift() {
  if (!Shows("btn_TimeGift/rewardAble")) return;
  Tap("btn_TimeGift");
  Try("rewardBtn");
}

void Regular::TakeTheWelcomePrize() {
  if (!Try("btn_Welcome")) return;
  Try("WelComeEventPopUpUI/btn_Reward");
}

void Regular::ClimbTheTrophyRoad() {
  if (!Shows("point_trophy")) return;
  Tap("btn_Trophy");
  game->Run(2);
  TapAll("btnReward");
}

void Regular::ClaimAchievements() {
  Tap("btn_Profile");
  Tap("btn_Achive");
  const Ref<SceneObject> popup = game->TopPopup();
  // Gathered before the first tap, so that the walk over the children has ended when taps begin to
  // change the popup.
  std::vector<Ref<SceneObject>> tabs;
  for (const auto& tab : popup->FindBelow("leftTap")->Children()) {
    if (tab->name == "enableToggles") tabs.push_back(tab);
  }
  for (const auto& tab : tabs) {
    Try(tab);
    TapAll("btn_Reward");
  }
}

void Regular::ClaimMissions() {
  if (!Try("btn_Mission")) return;
  TapAll("btn_Receive");
  Try("btn_Clear");
}

void Regular::ClaimThePass() {
  if (!Shows("passNewObj")) return;
  Tap("btn_SuperPass");
  game->Run(1);
  const Ref<SceneObject> here = game->TopPopup();
  for (const Ref<SceneObject>& tier : Hand().Find("SuperPassUI/grid")->Children()) {
    for (const char* half : {"free", "special"}) {
      const Ref<SceneObject> prize = tier->FindBelow(half);
      if (!prize || !prize->FindBelow("OnObj")->IsShown()) continue;
      Try(prize->FindBelow("Plate"));
      BackTo(here);
    }
  }
}

// Arrived boxes are opened, and the next is sent off. Adverts bring it nearer while the day has some.
void Regular::OpenBoxes() {
  if (!Shows("rewardBoxBtn/redPoint")) return;
  Tap("rewardBoxBtn");
  while (!Hand().Find("DeliverPopUpUI")) AnswerTopPopup();
  const Ref<SceneObject> trucks = Hand().Find("DeliverPopUpUI");
  BackTo(trucks);
  // Three rounds over 2 trucks of 5 slots make 30 visits. The state is read at each visit, so a
  // slot that an earlier round changed is met again in its new state.
  for (const char* state : {"Openable", "Processing", "Locked"}) {
    for (const char* truck : {"FirstTruck", "SecondTruck"}) {
      for (int slot = 1; slot <= 5; ++slot) {
        const std::string place = Format("{0}/Slot{1}", truck, slot);
        if (Shows((place + "/" + state).c_str())) Try(place);
        // With btnAd listed four times, one visit watches up to four adverts. If the slot was not
        // tapped, the trucks are still on top and all seven names pass without a tap.
        for (const char* button : {"btnOpen", "btnUnlock", "btnQuickDelivery", "btnAd", "btnAd", "btnAd", "btnAd"}) {
          if (game->TopPopup() && game->TopPopup()->name == "RewardBoxInfoPopupUI" && game->TapIfOffered(button))
            game->Run(2);
        }
        BackTo(trucks);
      }
    }
  }
}

void Regular::OpenTheStarBox() {
  if (User().crestmarkBoxData->starCount >= 20) Tap("btn_CrestmarkBox");
}
