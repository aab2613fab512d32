// The choice of a profile picture: those for everyone, the account's own, and those that come with great cards.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class Grid;
class PhotoUI;
class Template;

namespace ZezGame {
struct PhotoChangeRes;
}

class UserPictureItem : public Screen {
 public:
  void SetItem(const std::string& photoURL, bool isExist, Action<> call);
  void SetCheck(bool check) { checkObj->SetActive(check); }

 private:
  void Fill(Layout& layout) override;

  void ItemClk() { clkCall(); }

  Ref<SceneObject> checkObj, lockObj;
  Ref<PhotoUI> photoUI;
  Action<> clkCall;
};

class UserPicturePop : public Screen {
 public:
  void SetPop();

 private:
  struct PictureData {
    std::string photoURL;
    bool isExist = true;  // Else it is locked.
  };

  void Fill(Layout& layout) override;

  static std::vector<PictureData> ListPictures();
  void PictureClk(int idx);
  void OnClickOK();
  void RcvPhotoChange(Ref<ZezGame::PhotoChangeRes> answer);

  Ref<Grid> grid;
  Ref<Template> IconItemObj;

  std::vector<PictureData> pictureDatas;
  std::vector<Ref<UserPictureItem>> pictureItems;
  int selectedIdx = -1;
};
