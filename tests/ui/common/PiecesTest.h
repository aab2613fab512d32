// A client with an account of 2,000 gold and 2,000 gems, and the pools from which coins fly.
#pragma once

#include "app/global/ScreenEffects.h"
#include "core/pools/GlobalGoPool.h"
#include "engine/scene/Template.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "tests/support/ClientTest.h"

class PiecesTest : public ClientTest {
 protected:
  PiecesTest() {
    user->LocalUserDataSet();
    ScreenEffects::Current().globalGoPool = Make<GlobalGoPool>(Template::Named("Effect/GlobalGoPool"));
    ScreenEffects::Current().globalGoPool->Init();
    RunSeconds(0.6f);
  }

  template <class T>
  Ref<T> Put(std::string_view xml) {
    return Make<T>(Template::Parse(xml), UI().defaultTrans);
  }

  static Ref<Zez::Money> Wallet(int64_t gold, int64_t gems = 2000) { return New<Zez::Money>(0, 0, gold, gems, 0); }

  Ref<UserData> user = UserData::Instance();
};
