// A player's photo, with their flag and the mark of a national player. Its style is Photo; each part may be left out.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class BattleTeamData;
class Picture;
class Texture;

class PhotoUI : public Screen {
 public:
  void Setting(const std::string& url, const std::string& country, bool isNationPlayer = false);
  void Setting(const BattleTeamData& side);

  // "PicId:7" is a stock picture and "http..." one of the web, until whose arrival the old one stays. Whatever names
  // no picture shows the default face. The callback hears of that face, and of the end of a download.
  void SetPhoto(const std::string& url, Action<Ref<Picture>> callback = {});
  void SetFlag(const std::string& country);
  void SetEmptyCountry() { SetFlag({}); }
  void SetNationPlayer(bool isNationPlayer);

  Ref<Texture> photo, flag;

 private:
  void Fill(Layout& layout) override;

  void Download(const std::string& url, Action<Ref<Picture>> callback);

  Ref<SceneObject> nationPlayerObj;
  std::string photoUrl;
};
