// Asks for a name: the team's, which costs gems after the first time, or a card's.
#pragma once

#include <string>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/SysMessageType.h"
#include "tables/Table.h"

class InputField;
class Label;
class UserPlayerData;

namespace QuintaroTable {
struct ResetCost;
}

namespace ZezGame {
struct NicknameChangeReq;
struct NicknameChangeRes;
}  // namespace ZezGame

class NicknamePopupUI : public Screen {
 public:
  static Ref<NicknamePopupUI> CreateNickNameChangePopup();
  // A good team name then goes to `call`, and not to the server.
  void SetConfirmCallBack(Action<std::string> call) { confirmCall = std::move(call); }

  // Opens it for a card. `update` hears when the name has changed.
  static Ref<NicknamePopupUI> PlayerNickPop(const Ref<UserPlayerData>& player, Action<Ref<UserPlayerData>> update = {});

 private:
  void Fill(Layout& layout) override;

  void Init();
  bool CostCheck() const;
  void ConfirmClk();
  void RcvNicknameChange(Ref<ZezGame::NicknameChangeReq> request, Ref<ZezGame::NicknameChangeRes> answer);

  void InitForCard();
  void DefaultNickClk();
  void PlayerNickConfirmClk();
  void RequestPlayerNickChange(std::string nickName);

  bool IsReadable(const std::string& name) const;
  void RefuseName(SysMessageType why);

  Ref<InputField> inputField;
  Ref<Label> checkLabel, lb_Title, lb_Desc, lb_Expain;
  Ref<SceneObject> btnConfirm;
  // The layout for a first name has none of these.
  Ref<SceneObject> btnDia, btn_DefaultNick, btn_PlayerNickConfirm;
  Ref<Label> lb_Price;

  Row<QuintaroTable::ResetCost> resetTable;
  Held<std::string> confirmCall{this};
  Ref<UserPlayerData> nickPlayer;
  Held<Ref<UserPlayerData>> updateCall{this};
};
