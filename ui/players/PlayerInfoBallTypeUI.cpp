/*
 * Lists a pitcher's pitches in rows and explains one of them in a tooltip. SetInfo stores the
 * pitcher and the side, then fills the rows; a press on a row's button hands its index to the
 * tooltip through InfoBtnClk, so SetInfo has to come first. List and tooltip both find the pitch
 * through PitchInRow, which keeps a row number pointing at the same pitch in both.
 */
#include "ui/players/PlayerInfoBallTypeUI.h"

#include "core/AudioManager.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchRouter.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/match/GameModifierTables.h"

namespace {

// Goes from the row to the pitcher's pitch id in that place, and from the id to its table row.
Row<QuintaroTable::PitchingBall> PitchInRow(const UserPitcherData& pitcher, int row) {
  return Tables().pitchingBallTable[pitcher.GetBallTypeIDFromOrder(row, false)];
}

void ShowFlight(const Ref<Texture>& texture, const UserPitcherData& pitcher, const QuintaroTable::PitchingBall& ball) {
  // One picture serves both throwing hands: it is mirrored for left-handers.
  texture->Load(Format("Texture/BallType/PitchingBallType{0}", +ball.PitchingBallType));
  texture->mirror = pitcher.throwHand == ThrowHand::Left;
}

// In whole percent. Only the two rarest kinds of cards gain from it.
int SignatureEffectOf(Rarity rarity) {
  using enum GMPitching;
  if (rarity < Rarity::AllStar) return 0;
  // The table holds a fraction, so 0.25 gives 25. A rarity past AllStar takes the Legend value.
  return Trunc(100 * GameModifierHelper::GetFloat(rarity == Rarity::AllStar
                                                      ? PitchingBallTimingBar_SignatureBallEffect_Allstar
                                                      : PitchingBallTimingBar_SignatureBallEffect_Legend));
}

}  // namespace

SCREEN(BallTypeTooltipUI, Screen, WIDGETS(tx_BallType, lb_Name, lb_Rate, lb_Signature, signatureObj, curObjs))

void BallTypeTooltipUI::OnCreate() {
  TouchRouter::Current().pressed.Add({this, [this] { object->Hide(); }});
}

void BallTypeTooltipUI::SetBallTypeUI(const UserPitcherData& pitcher, int row) {
  const auto ball = PitchInRow(pitcher, row);
  // Lights one pointer and puts out the rest: row 2 leaves just curObjs[2] active.
  for (int i = 0; i < std::ssize(curObjs); ++i) curObjs[i]->SetActive(i == row);
  lb_Name->text = SysMessageTableHelper::GetBallTypeName(ball);
  ShowFlight(tx_BallType, pitcher, *ball);

  // Decides on the signature part alone; the labels below are filled for ordinary pitches too.
  signatureObj->SetActive(ball->SpecialType > 0);
  const int rate = Tables().pitcherSignatureBallEffectTable.GetRateValue(pitcher.rarity, pitcher.level);
  lb_Rate->text = Format("{0} {1}%", TextOf(SysMessageType::SkUnit_Probability), rate);
  lb_Signature->text =
      Format("{0} {1} {2}%", TextOf(SysMessageType::Card_SignatureBallEffect), "+", SignatureEffectOf(pitcher.rarity));
}

SCREEN(PlayerInfoBallTypeUI, Screen, WIDGETS(ballRows, TooltipL, TooltipR) EVENTS(InfoBtnClk))

void PlayerInfoBallTypeUI::BallRow::Fill(Layout& layout) { WIDGETS(content, Picture, Name, Level, Value, signature) }

void PlayerInfoBallTypeUI::SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos) {
  playerData = card.As<UserPitcherData>();
  UIPos = pos;
  // An open tooltip would still describe a pitch of the card shown before.
  TooltipL->object->Hide();
  TooltipR->object->Hide();
  for (int i = 0; i < std::ssize(ballRows); ++i) {
    const BallRow& row = ballRows[i];
    // Rows past the last pitch are hidden and skipped, as there is no pitch to look up. With 4
    // pitches, rows 0 to 3 are filled and row 4 is hidden.
    const bool isFilled = i < playerData->GetPitchingBallTypeCount();
    row.content->SetActive(isFilled);
    if (!isFilled) continue;
    const auto ball = PitchInRow(*playerData, i);
    ShowFlight(row.Picture, *playerData, *ball);
    row.Name->text = SysMessageTableHelper::GetBallTypeName(ball);
    row.Level->text = SysMessageTableHelper::GetLevel(+ball->BallLv);
    row.Value->text = ToText(playerData->GetBallStatFromID(ball->PitchingBallId, E_STATFLAG::ALL));
    row.signature->SetActive(0, ball->SpecialType > 0);
  }
}

void PlayerInfoBallTypeUI::InfoBtnClk(int row) {
  AudioManager::Instance()->PlayUINormalClk();
  // A panel on the right opens its left tooltip and the other way round.
  const auto& tooltip = UIPos == E_UIPOS::RIGHT ? TooltipL : TooltipR;
  tooltip->object->Show();
  tooltip->SetBallTypeUI(*playerData, row);
}
