/*
 * Takes a name from an input field, checks it and passes it on, in one of two modes chosen by the
 * static functions that open it. For the team, Init works out the price and ConfirmClk sends the
 * name to the server or hands it to a callback. For a card, InitForCard swaps the buttons and
 * texts, and the name is changed or put back to the default. Both confirm handlers share the
 * length and readability checks, and a refused name leaves the popup open. Local data changes only
 * after the server has answered.
 */
#include "ui/founding/NicknamePopupUI.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Names.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/InputField.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/StatusTables.h"

namespace {

constexpr char FirstNameLayout[] = "UI/Prefabs/founding/NicknamePopup";
constexpr char RenameLayout[] = "UI/Prefabs/founding/NicknamePopupUI2";
constexpr int NicknameResetType = 1;
constexpr size_t ShortestName = 2, LongestName = 12;

// Counts text elements, not bytes, so a letter with a combining accent is one. Both limits are
// included: 2 and 12 pass, 1 and 13 do not.
bool HasLengthOfAName(const std::string& name) {
  const size_t length = Unicode::TextElementCount(name);
  return length >= ShortestName && length <= LongestName;
}

}  // namespace

SCREEN(NicknamePopupUI, Screen,
  WIDGETS(inputField, checkLabel, lb_Title, lb_Desc, lb_Expain, btnConfirm)
  OPTIONAL(btnDia, lb_Price, btn_DefaultNick, btn_PlayerNickConfirm)
  EVENTS(ConfirmClk, DefaultNickClk, PlayerNickConfirmClk))
SCREEN_PATH(NicknamePopupUI, FirstNameLayout)
SCREEN_PATH(NicknamePopupUI, RenameLayout)

// Names are shown in labels that read tags, as this one does.
bool NicknamePopupUI::IsReadable(const std::string& name) const {
  // The label itself is the test: if it takes a part of the name for a tag, the printed text
  // differs from the input and the name is refused.
  checkLabel->text = name;
  return checkLabel->PrintedText() == name;
}

void NicknamePopupUI::RefuseName(SysMessageType why) {
  auto tryAgain = [this] {
    // The message is closed some time after this function returns, and the input field may be gone
    // by then.
    if (inputField) inputField->BeginEditing();
  };
  CreateDefaultPopup({.text = TextOf(why), .closed = {this, tryAgain}});
}

// The team's name.

Ref<NicknamePopupUI> NicknamePopupUI::CreateNickNameChangePopup() {
  const bool isFirst = UserData::Instance()->NicknameChangeCount == 0;
  const auto popup = Open<NicknamePopupUI>({.path = isFirst ? FirstNameLayout : RenameLayout});
  popup->Init();
  return popup;
}

void NicknamePopupUI::Init() {
  // The cost is looked up for the coming change: after 2 changes, for the 3rd.
  resetTable = Tables().resetCostTable.GetResetData(NicknameResetType, UserData::Instance()->NicknameChangeCount + 1);
  const int64_t price = resetTable->PriceValue.RoundHalfToEven();
  // A free change, or a layout without the price button, keeps the plain confirm button and lets a
  // submit in the field confirm too. With a price, a submit is not connected to ConfirmClk.
  if (price < 1 || !btnDia) return inputField->submitted.Add({this, [this] { ConfirmClk(); }});
  btnConfirm->Hide();
  btnDia->Show();
  lb_Price->text = ToText(price);
  lb_Price->color = CostCheck() ? Color::White : Common::GetMoneyNeedsColor();
}

bool NicknamePopupUI::CostCheck() const {
  // Rounds as Init does, so the amount compared is the amount shown.
  return UserData::Instance()->PriceValueCheck(Zez::PriceType(resetTable->PriceType),
                                               resetTable->PriceValue.RoundHalfToEven());
}

void NicknamePopupUI::ConfirmClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  if (Quintaro2WebClient::IsIndicator()) return;
  const std::string nickName = inputField->Text();
  if (!HasLengthOfAName(nickName)) return RefuseName(SysMessageType::Login_InfoNickName);
  if (!Common::CanBeAName(nickName) || !IsReadable(nickName)) {
    return RefuseName(SysMessageType::Login_Nickname_Prohibition);
  }
  // Money is checked after the name, so a bad name is reported before a lack of gems.
  if (!CostCheck()) return Common::CreateNeedGemPopup();

  // With a callback the name is only handed over, and nothing is sent or stored here.
  // TeamSettingUI uses this to send the name together with its other choices.
  if (confirmCall) {
    confirmCall(nickName);
    return object->Destroy();
  }
  const auto message = New<ZezGame::NicknameChangeReq>();
  message->Nickname = nickName;
  Quintaro2WebClient::Request(message, true, {this, &NicknamePopupUI::RcvNicknameChange});
}

void NicknamePopupUI::RcvNicknameChange(Ref<ZezGame::NicknameChangeReq> request,
                                        Ref<ZezGame::NicknameChangeRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->NickName = request->Nickname;
  // The new count comes from the server, and it picks the layout and the price the next time the
  // popup opens.
  user->NicknameChangeCount = answer->NicknameChangeCount;
  user->money->UpdateMoney(answer->Money);
  NotifyLobby(&LobbyController::profileUpdate);
  object->Destroy();
}

// A card's name.

Ref<NicknamePopupUI> NicknamePopupUI::PlayerNickPop(const Ref<UserPlayerData>& player,
                                                    Action<Ref<UserPlayerData>> update) {
  // Even a card's first nickname needs this layout, because InitForCard shows its optional buttons
  // without testing for them.
  const auto popup = Open<NicknamePopupUI>({.path = RenameLayout});
  popup->nickPlayer = player;
  popup->updateCall = std::move(update);
  popup->InitForCard();
  return popup;
}

void NicknamePopupUI::InitForCard() {
  inputField->submitted.Add({this, [this] { PlayerNickConfirmClk(); }});
  btnConfirm->Hide();
  btn_DefaultNick->Show();
  btn_PlayerNickConfirm->Show();
  lb_Title->text = TextOf(SysMessageType::Card_NameChange);
  lb_Desc->text = TextOf(SysMessageType::Card_NameChange_Info);
  lb_Expain->text = TextOf(SysMessageType::Card_NameChange_Caution);
  inputField->SetText(nickPlayer->name());
}

void NicknamePopupUI::DefaultNickClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // An empty nickName means that the card still goes by its default name, so there is nothing to
  // ask the server. Otherwise an empty name is sent to remove the nickname.
  if (nickPlayer->nickName.empty()) {
    object->Destroy();
  } else {
    RequestPlayerNickChange("");
  }
}

// The name that the card came with may be longer than a new one.
void NicknamePopupUI::PlayerNickConfirmClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  if (Quintaro2WebClient::IsIndicator()) return;
  const std::string nickName = inputField->Text();
  // Has to come before the length check: a card whose own name has 15 characters can be confirmed
  // unchanged, though 15 is above the limit for a new name.
  if (nickName == nickPlayer->name()) return object->Destroy();
  if (!HasLengthOfAName(nickName) || !Common::CanBeACardsName(nickName) || !IsReadable(nickName)) {
    return RefuseName(SysMessageType::Card_NameChange_Caution2);
  }
  RequestPlayerNickChange(nickName);
}

void NicknamePopupUI::RequestPlayerNickChange(std::string nickName) {
  const auto message = New<ZezGame::PlayerNickChangeReq>();
  message->PlayerBasicId = nickPlayer->basicId;
  message->Nickname = nickName;
  // Keeps its own copy of the name, since the field's text may differ when the answer comes. The
  // card is changed first, so that the lobby's listeners and updateCall find the new name in it.
  auto answered = [this, nickName] {
    nickPlayer->nickName = nickName;
    NotifyLobby(&LobbyController::playerCardUpdate);
    updateCall(nickPlayer);
    object->Destroy();
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}
