// Finds the ids in the server's content that name nothing.
#include <map>
#include <set>

#include "engine/base/Format.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "tables/Items.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/economy/ProfileTables.h"
#include "tables/economy/ShopTables.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

// The type is a template argument so that each instance is a plain function of one int, which is
// what RowFinders holds.
template <ItemType Kind>
bool NamesItem(int id) {
  return IsItem(Kind, id);
}

bool NamesText(int id) { return bool(Tables().sysMessageTable[id]); }

// By the end of the name of the member. Whoever writes a new kind of id into the content adds its line.
const std::map<std::string, bool (*)(int)> RowFinders = {
    {"BatterBasicId", NamesItem<ItemType::Batter>},
    {"PitcherBasicId", NamesItem<ItemType::Pitcher>},
    {"UniformBasicId", NamesItem<ItemType::Uniform>},
    {"CostumeBasicId", NamesItem<ItemType::Costume>},
    {"ShiftBasicId", NamesItem<ItemType::Shift>},
    {"RewardBoxBasicId", NamesItem<ItemType::RewardBox>},
    {"RewardCardBasicId", NamesItem<ItemType::RewardCard>},
    {"ShopBoxBasicId", NamesItem<ItemType::ShopBox>},
    {"ShopGameMoneyId",
     [](int id) {
       return bool(Tables().shopGameMoneyTable.First(&QuintaroTable::ShopGameMoney::ShopGameMoneyId, id));
     }},
    {"NameId", NamesText},
    {"MessageId", NamesText},
    {"ClassId", [](int id) { return bool(Tables().classTable.Get(id)); }},
    {"ConsumableItemGoodsId", [](int id) { return bool(Tables().consumableItemGoodsTable.Get(id)); }},
    {"EmoticonId", [](int id) { return bool(Tables().emoticonTable[id]); }},
    {"StadiumBasicId", [](int id) { return bool(Tables().stadiumBasicTable.GetDataFromBasicID(id)); }},
    {"ProfilePictureId", [](int id) { return bool(Tables().profilePictureTable.Get(id)); }},
};

// Gathers the ids in one walk and judges them afterwards, because a record may point to another
// that comes later in the same file. Call Walk first, then Unknown once: Unknown appends to the
// lines that CheckItem has already left.
class IdSearch {
 public:
  void Walk(const Type& type, const void* value) {
    if (type.IsHolder()) return EachIn(type, value, [&](const Type& inner, const void* held) { Walk(inner, held); });
    const bool isItem = CheckItem(type, value);
    for (const Field& field : type.fields) {
      // CheckItem has judged this id together with its type; by itself the name BasicId fits no
      // entry of RowFinders.
      if (isItem && field.name == "BasicId") continue;
      // A list is judged under the singular: RewardBoxBasicIds becomes RewardBoxBasicId, which
      // RowFinders knows.
      const std::string name = field.name.ends_with("Ids") ? field.name.substr(0, field.name.size() - 1) : field.name;
      if (name.ends_with("Id")) {
        Note(name, field.type(), field.In(value), &field == &type.fields.front());
      } else {
        Walk(field.type(), field.In(value));
      }
    }
  }

  std::vector<std::string> Unknown() {
    for (const auto& [name, id] : used) {
      if (!Exists(name, id)) unknown.push_back(Format("there is no {0} {1}", name, id));
    }
    return unknown;
  }

 private:
  // The name may say more in front: NextStepId.
  bool Exists(const std::string& name, int id) const {
    // The first ending that fits decides, even when its table has no such row; the file's own
    // records are asked only when no ending fits.
    for (const auto& [ending, finds] : RowFinders) {
      if (name.ends_with(ending)) return finds(id);
    }
    // If a record has StepId = 3 as its first member, NextStepId = 3 passes, and NextStepId = 4
    // needs another record that starts with StepId = 4.
    return std::ranges::any_of(defined, [&](const auto& own) { return own.second == id && name.ends_with(own.first); });
  }

  template <class Visit>
  static void EachIn(const Type& type, const void* holder, Visit visit) {
    const Contents held = type.contents(holder);
    for (uint32_t i = 0; i < held.count; ++i) visit(type.element(), type.At(held.first, i));
  }

  // Whether the record names an item, as Prize and many records of the protocol do.
  bool CheckItem(const Type& record, const void* value) {
    const Field* kind = record.Find("ItemType") ? record.Find("ItemType") : record.Find("Type");
    const Field* id = record.Find("BasicId");
    // A member called Type may be of another enum. Then the record is no item, and its BasicId is
    // treated like other ids.
    if (!kind || !id || *kind->type().id != typeid(ItemType)) return false;
    const Prize item{ItemType(GetInteger(kind->type(), kind->In(value))), int(GetInteger(id->type(), id->In(value)))};
    if (!CanBeGranted(item)) unknown.push_back(Format("there is no item {0} {1}", item.Type, item.BasicId));
    // True for an unknown item too, so that its BasicId is not reported a second time.
    return true;
  }

  void Note(const std::string& name, const Type& type, const void* value, bool isFirstMember) {
    if (type.IsHolder()) {
      // Values in a list only refer to something, so they are not noted as defined.
      return EachIn(type, value, [&](const Type& inner, const void* held) { Note(name, inner, held, false); });
    }
    if (!type.IsInteger()) return;
    const int id = GetInteger(type, value);
    if (isFirstMember) defined.emplace(name, id);
    if (id != 0) used.emplace(name, id);
  }

  // Sets, so an id used in many places gives one line, and the lines come in order of name and
  // number.
  std::set<std::pair<std::string, int>> defined, used;
  std::vector<std::string> unknown;
};

}  // namespace

// A new search for each call keeps the ids defined in one record from answering for another.
std::vector<std::string> UnknownIdsIn(const Type& type, const void* record) {
  IdSearch search;
  search.Walk(type, record);
  return search.Unknown();
}

}  // namespace LocalServer
