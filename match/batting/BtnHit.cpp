#include "match/batting/BtnHit.h"

#include "core/AudioManager.h"
#include "core/CameraManager.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/TouchArea.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/BuntCursor.h"
#include "match/batting/HitCursor.h"
#include "match/batting/InGameOperation.h"
#include "match/batting/SwingModel.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/pitch/Aim.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/rules/InGameRule.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserBatterData.h"
#include "tables/ConstantTable.h"

namespace {

constexpr float BuntKnobTravel = 110;  // To each side.

HittingType ChosenType() { return InGame().hitCursor->hittingType; }
bool HasTwoHands() { return InGameController::GetOperationType() == E_OPERATIONTYPE::TWOHAND; }

bool IsLocked(HittingType type) {
  if (Game().AllowsOnlyPowerSwings()) return type != HittingType::Power;
  if (type == HittingType::Bunt) return Game().IsForbidden(ClubCooperationNoRule::Bunt);
  return Hitting::IsAimed(type) && Game().IsForbidden(ClubCooperationNoRule::Power);
}

bool IsTooNewForPower() {
  const Ref<UserRecordData>& record = UserData::Instance()->record;
  return record &&
         (Game().GameMode == GameMode::TutorialMode || record->GameCount() < ConstantTable::Values().PowerBattingOpen);
}

}  // namespace

SCREEN(BtnHit, InGameMember,
  WIDGETS(btns, btnMasks, clubLocks, btnObjs, actionBtns, virtualLeftPosTrans, swingStick)
  EVENTS(OnClickBtn))

void BtnHit::Init() {
  TouchArea::Of(actionBtns[+HittingType::Bunt])->dragged.Add({this, &BtnHit::OnDragBtn});
  Show(false);
}

void BtnHit::Show(bool show) {
  object->SetActive(show);
  SetIndex(Game().AllowsOnlyPowerSwings()      ? HittingType::Power
           : ChosenType() == HittingType::Bunt ? HittingType::Contact
                                               : ChosenType());
  if (show) {
    ShowOfferedButtons();
    FieldTouches().StartOperation({{this, &BtnHit::TouchStart}, {this, &BtnHit::TouchDrag}, {this, &BtnHit::TouchUp}});
  } else {
    InGame().buntCursor->Show(false);
    FieldTouches().EndOperation();
  }
}

// The kind of swing.

void BtnHit::ShowOfferedButtons() {
  const bool hasChoice = Game().GameMode != GameMode::Opening;
  btns[+HittingType::Contact]->SetActive(hasChoice);
  btns[+HittingType::Bunt]->SetActive(hasChoice);
  btns[+HittingType::Power]->SetActive(hasChoice && !IsTooNewForPower());
  btns[+HittingType::Super]->SetActive(InGame().batter->batterData->rarity == Rarity::Legend);
}

void BtnHit::OnClickBtn(int index) {
  const auto type = HittingType(index);
  if (TheSwing().isSwing) return;
  AudioManager::Instance()->PlayUINormalClk();
  if (type == ChosenType()) return;
  if (type == HittingType::Bunt || ChosenType() == HittingType::Bunt) SetBunt(type == HittingType::Bunt);
  SetIndex(type);
}

void BtnHit::SetIndex(HittingType type) {
  InGame().hitCursor->SetHittingType(type);
  for (int i = 0; i < std::ssize(btns); ++i) {
    btnObjs[i]->SetActive(i == +type);
    btnMasks[i]->SetActive(i != +type);
    clubLocks[i]->SetActive(IsLocked(HittingType(i)));
  }
  swingStick->SetActive(Hitting::IsAimed(type) && HasTwoHands());
  if (!Hitting::IsAimed(type)) return;
  const Ref<SceneObject>& rest = HasTwoHands() ? virtualLeftPosTrans : btnObjs[+HittingType::Contact];
  btnObjs[+type]->SetWorldPosition(rest->WorldPosition());
  actionBtns[+type]->position = {};
}

// The bunt.

void BtnHit::SetBunt(bool on) {
  InGame().buntCursor->Show(on);
  SetBuntBtnPos();
  if (on) {
    InGame().batter->BuntStart();
  } else {
    InGame().batter->BuntEnd();
  }
  if (IsRealTime()) Battle().SendBuntQ(on);
}

void BtnHit::OnDragBtn(const Gesture& drag) {
  BuntCursor& cursor = *InGame().buntCursor;
  const float units = drag.delta.x / CameraManager::UICamera()->ScaleFactor();
  cursor.SetAngleX(cursor.AngleX() + units / BuntKnobTravel * BuntCursor::WidestAngle);
  InGame().batter->SetBuntAngleX();
  SetBuntBtnPos();
}

void BtnHit::SetBuntBtnPos() {
  actionBtns[+HittingType::Bunt]->position.x = BuntKnobTravel * InGame().buntCursor->AngleX() / BuntCursor::WidestAngle;
}

// Touches on the field.

void BtnHit::TouchStart(const FieldTouch& touch) {
  const HittingType type = ChosenType();
  if (!Hitting::IsAimed(type) || touch.area == InGameOperation::VirtualStickRightObj) return SwingStart();
  startPixel = touch.pixel;
  btnObjs[+type]->SetWorldPosition(CameraManager::UICamera()->ToWorld(touch.pixel));
  TouchDrag(touch);
}

void BtnHit::TouchDrag(const FieldTouch& touch) {
  if (!Hitting::IsAimed(ChosenType()) || !IsLive()) return;
  const Vec2 dragged = touch.pixel - startPixel;
  actionBtns[+ChosenType()]->position = ToVec3(Aim::Knob(dragged));
  InGame().hitCursor->SetBatCurPos(Aim::Dragged(InGame().strikeZone->strikeCenterPosition, dragged));
}

void BtnHit::TouchUp(const FieldTouch&) {
  if (Hitting::IsAimed(ChosenType())) SwingStart();
}

void BtnHit::SwingStart() {
  if (!InGame().pitcher->IsThrowBall || !InGame().Rule->TakesSwing()) return;
  FieldTouches().EndOperation();
  if (ThePitch().IsBallMove()) TheSwing().SetSwing(SwingModel::InitSwingType::Player);
}
