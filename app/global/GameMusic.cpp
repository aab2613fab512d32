/*
 * Chooses the music by whether GameManager reports a club match, so the match must be set up
 * before either Play method is called. Playing and pausing are left to AudioManager.
 */
#include "app/global/GameMusic.h"

#include "core/AudioManager.h"
#include "model/match/GameManager.h"

void GameMusic::PlayMatchBgm() {
  const bool ofClubs = GameManager::Instance()->IsClubMatch();
  AudioManager::Instance()->PlayBGM(ofClubs ? "Sound/BGM/KX_BGM_13" : "Sound/BGM/KX_BGM_04");
}

void GameMusic::PlayInGameBgm() {
  const bool ofClubs = GameManager::Instance()->IsClubMatch();
  AudioManager::Instance()->PlayBGM(ofClubs ? "Sound/BGM/KX_BGM_12" : "Sound/BGM/KX_BGM_05");
}

void GameMusic::PauseBGM() { AudioManager::Instance()->PauseBGM(); }
void GameMusic::ResumeBGM() { AudioManager::Instance()->ResumeBGM(); }
