// The club's window, opened as the lobby does it.
#pragma once

#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "localserver/features/club/Club.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubRecords.h"
#include "samples/club/SampleClub.h"
#include "tests/support/LobbyTest.h"
#include "ui/club/ClubPopupUI.h"

// Opens the club window by the path that tests share: join the sample club on the server, ask for
// the club's info, and build the window from the answer with the wanted tab first. ReopenClub
// needs a club already joined and closes what is open, so the new window shows fresh data. Column
// and OwnClub then give the two sides to compare, the screen and the server's record.
class ClubWindowTest : public RichLobbyTest {
 protected:
  using Window = ClubPopupUI::CLUBWINDOWS;
  using Position = Zez::ClubPositionType;

  void OpenClub(Position position, Window tab) {
    JoinSampleClub(*server, position);
    ReopenClub(tab);
  }
  void ReopenClub(Window tab) {
    UI().ClearPopup();
    const auto message = New<ZezGame::ClubInfoGetReq>();
    message->ClubSeq = User().myClub->Seq;
    auto open = [tab](Ref<ZezGame::ClubInfoGetRes> answer) {
      const auto window = Open<ClubPopupUI>();
      window->StartTab = tab;
      window->SetClanData(answer->ClubInfo);
    };
    Quintaro2WebClient::Request(message, true, {Nobody, open});
    Settle();
    Settle();
  }

  // What the rows of a list say under that name, from the top.
  std::vector<std::string> Column(std::string_view list, std::string_view label) const {
    std::vector<std::string> texts;
    for (const auto& row : player.Find(list)->Children()) {
      // Rows whose label is hidden are left out, so the result can be shorter than the list.
      if (const auto cell = row->FindBelow(label); cell->IsShown()) texts.push_back(cell->Get<Label>()->text);
    }
    return texts;
  }

  // Null once the player belongs to no club.
  Ref<LocalServer::Club> OwnClub() {
    Ref<LocalServer::Club> club;
    OnServer([&](LocalServer::Call& call) { club = LocalServer::ClubOf(call); });
    return club;
  }
};
