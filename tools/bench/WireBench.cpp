// Our codec against msgpack-cxx, on the user data of an account with a few hundred cards. Both make the same bytes
// from the same records, and the same records from the bytes. A ratio above 1 means that ours is faster.
#define MSGPACK_NO_BOOST
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <msgpack.hpp>

#include "engine/base/MessagePack.h"
#include "engine/base/Records.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/player/UserDataMessages.h"
#include "tools/bench/Bench.h"

using ZezGame::UserDataLoadRes;

namespace {

using Packer = msgpack::packer<msgpack::sbuffer>;

// What MSGPACK_DEFINE and adaptors for our containers would come to: code for each type, all of it open to inlining.
struct Theirs {
  template <class T>
  static void Write(Packer& out, const T& value) {
    // Enums come first because is_arithmetic is false for them; they travel as their underlying
    // number. Whatever is neither enum nor number is taken for a record with Fields.
    if constexpr (std::is_enum_v<T>) {
      out.pack(std::underlying_type_t<T>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
      out.pack(value);
    } else {
      // The lambda takes the members by plain reference but just reads them, so casting the const
      // away changes nothing in the value.
      const_cast<T&>(value).Fields([&](auto&... members) {
        // A record is an array without names, so the order in which Fields lists the members is
        // the format.
        out.pack_array(sizeof...(members));
        (Write(out, members), ...);
      });
    }
  }
  static void Write(Packer& out, const Text& text) {
    if (text.IsAbsent()) {
      out.pack_nil();
    } else {
      out.pack<std::string>(text);
    }
  }
  template <class T>
  static void Write(Packer& out, const Ref<T>& ref) {
    if (ref) {
      Write(out, *ref);
    } else {
      out.pack_nil();
    }
  }
  template <class T>
  static void Write(Packer& out, const List<T>& list) {
    // Absent and empty stay apart on the wire: nil for the one, an array of length 0 for the
    // other.
    if (list.IsAbsent()) {
      out.pack_nil();
    } else {
      out.pack_array(uint32_t(list.size()));
    }
    for (const T& element : std::span(list.data(), list.size())) Write(out, element);
  }
  template <class K, class V>
  static void Write(Packer& out, const Map<K, V>& map) {
    if (map.IsAbsent()) {
      out.pack_nil();
    } else {
      out.pack_map(uint32_t(map.size()));
    }
    // Pairs go out in the map's own order. The comparison of bytes in Measure holds only if the
    // other codec walks it the same way.
    for (const auto& [key, value] : map) {
      Write(out, key);
      Write(out, value);
    }
  }

  template <class T>
  static void Read(const msgpack::object& in, T& value) {
    if constexpr (std::is_enum_v<T>) {
      value = T(in.as<std::underlying_type_t<T>>());
    } else if constexpr (std::is_arithmetic_v<T>) {
      in.convert(value);
    } else {
      const auto elements = Elements(in);
      size_t i = 0;
      // The comma fold runs from left to right, so element i meets member i. An array of 3 for a
      // record of 5 members fills the first three and leaves the others as constructed; surplus
      // elements are ignored.
      value.Fields([&](auto&... members) { ((i < elements.size() ? Read(elements[i++], members) : void()), ...); });
    }
  }
  static void Read(const msgpack::object& in, Text& text) {
    if (!in.is_nil()) text = in.as<std::string>();
  }
  template <class T>
  static void Read(const msgpack::object& in, Ref<T>& ref) {
    // The object is made first and then filled in place. On nil the reference stays as it was.
    if (!in.is_nil()) Read(in, *(ref = New<T>()));
  }
  template <class T>
  static void Read(const msgpack::object& in, List<T>& list) {
    if (in.is_nil()) return;
    // The array's length is known beforehand, so the list gets its size once and the elements are
    // read straight into it.
    list = List<T>::OfSize(Elements(in).size());
    T* next = list.data();
    for (const msgpack::object& element : Elements(in)) Read(element, *next++);
  }
  template <class K, class V>
  static void Read(const msgpack::object& in, Map<K, V>& map) {
    if (in.is_nil()) return;
    if (in.type != msgpack::type::MAP) throw msgpack::type_error();
    // Set before the loop, so that a map without pairs also replaces the absent value.
    map = Map<K, V>::Empty();
    for (const msgpack::object_kv& pair : std::span(in.via.map.ptr, in.via.map.size)) {
      std::pair<K, V> entry;
      Read(pair.key, entry.first);
      Read(pair.val, entry.second);
      map.Add(entry.first, entry.second);
    }
  }

  // The span looks into the unpacked tree without copying, so it must not outlive that tree.
  // Anything but an array throws, nil included, which is why callers that allow nil test for it
  // first.
  static std::span<const msgpack::object> Elements(const msgpack::object& in) {
    if (in.type != msgpack::type::ARRAY) throw msgpack::type_error();
    return {in.via.array.ptr, in.via.array.size};
  }

  static msgpack::sbuffer Pack(const UserDataLoadRes& answer) {
    msgpack::sbuffer buffer;
    Packer out(buffer);
    Write(out, answer);
    return buffer;
  }

  static UserDataLoadRes Unpack(const Bytes& bytes) {
    // Returning true lets msgpack's strings point into the input instead of copying them. The
    // bytes must therefore last until Read is done; the answer itself takes its texts through
    // std::string copies.
    const auto pointIntoBytes = [](msgpack::type::object_type, size_t, void*) { return true; };
    UserDataLoadRes answer;
    // The handle that owns the tree is a temporary, which lives until the end of this statement
    // and thus through the whole Read.
    Read(*msgpack::unpack(AsText(bytes).data(), bytes.size(), pointIntoBytes), answer);
    return answer;
  }
};

// Everything follows from the number, so each run measures the same data. The values differ in
// encoded size: a Level of 1 to 13 takes one byte, a UniqueSkillId above 200,000 takes five. Card
// 40 has both a nickname and open skills, card 41 has neither.
template <class Card, class Status>
Ref<Card> MakeCard(Zez::ItemType type, int number) {
  const auto card = New<Card>();
  static_cast<Zez::Item&>(*card) = {type, 10'000 + 7 * number, number % 300};
  card->Level = 1 + number % 13;
  card->Upgrade = number % 11;
  card->StarGrade = int8_t(number % 6);
  card->UniqueSkillId = 200'000 + number;
  // The remainder is taken first: card 5 gets 1005 and 2 * 2100 = 4200.
  card->PlayerSkillIds = {1000 + number, number % 3 * 2100};
  card->MissionProgress = int16_t(number % 200);
  if (number % 8 == 0) card->Nickname = "Slugger " + std::to_string(number);
  if (number % 5 == 0) card->PlayerOpenSkills = {New<Zez::PlayerSkillOpen>(Zez::PlayerSkillOpen{1, 2})};
  card->Xp = 37 * number;
  card->Status = New<Status>(number % 20, number % 17, number % 9, number % 14, number % 5);
  return card;
}

List<Ref<Zez::BasicIdLevel>> MakeIds(int count) {
  List<Ref<Zez::BasicIdLevel>> ids;
  for (int i = 0; i < count; ++i) ids.Add(New<Zez::BasicIdLevel>(10'000 + 7 * i, 1 + i));
  return ids;
}

UserDataLoadRes MakeUserData() {
  UserDataLoadRes answer;
  answer.Nickname = "Harbour Pelicans";
  answer.CountryCode = "KR";
  answer.Money = New<Zez::Money>(1200, 350, 2'400'000, 910, 48);
  answer.Record = New<Zez::UserRecord>(Zez::UserRecord{.Win = 812, .BestSuperRank = {{Zez::LeagueGrade::Gold1, 3}}});
  answer.ShiftIds = MakeIds(20);
  answer.EquippedShiftIds = MakeIds(4);

  Zez::Team& team = *(answer.Team = New<Zez::Team>());
  for (int i = 0; i < 3; ++i)
    team.Decks.Add(New<Zez::Deck>(Zez::Deck{i, 0, MakeIds(9), MakeIds(9), MakeIds(3), MakeIds(3)}));
  for (int i = 0; i < 280; ++i) team.Batters.Add(MakeCard<Zez::Batter, Zez::BatterStatus>(Zez::ItemType::Batter, i));
  for (int i = 0; i < 160; ++i)
    team.Pitchers.Add(MakeCard<Zez::Pitcher, Zez::PitcherStatus>(Zez::ItemType::Pitcher, i));
  for (int i = 0; i < 30; ++i) answer.Uniforms.Add(New<Zez::Uniform>(1500 + i));
  for (int i = 0; i < 40; ++i) answer.Items.Add(New<Zez::Item>(Zez::ItemType::Consumable, 100 + i, 3 * i));
  return answer;
}

template <class OurWork, class TheirWork>
void Compare(const std::string& name, OurWork ours, TheirWork theirs) {
  // DoNotOptimize keeps the compiler from dropping a result that nobody uses. The result is also
  // destroyed within the call, so freeing it is part of the time on both sides.
  const double ourSeconds = SecondsPerCall([&] { benchmark::DoNotOptimize(ours()); });
  const double theirSeconds = SecondsPerCall([&] { benchmark::DoNotOptimize(theirs()); });
  PrintFigure(name + ".us", ourSeconds * 1e6);
  // Theirs over ours: 30 us against 20 us gives 1.5.
  PrintFigure(name + ".ratio", theirSeconds / ourSeconds);
}

}  // namespace

void Measure() {
  // Otherwise it is the allocator, giving pages back and asking for them again, that is measured.
  mallopt(M_TRIM_THRESHOLD, 256 << 20);
  // Blocks below 32 MiB now come from the heap instead of a mapping of their own, and the heap
  // keeps up to 256 MiB free at its top.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);

  const UserDataLoadRes answer = MakeUserData();
  const Bytes bytes = MessagePack::Pack(answer);
  const msgpack::sbuffer theirBytes = Theirs::Pack(answer);
  // A ratio means something only for equal work, so before any timing the bytes must match and
  // both decoders must rebuild the same records from them.
  if (AsText(bytes) != std::string_view(theirBytes.data(), theirBytes.size()) || !Same(Theirs::Unpack(bytes), answer) ||
      !Same(MessagePack::Unpack<UserDataLoadRes>(bytes), answer)) {
    Fail("The two codecs do not do the same work");
  }

  Compare(
      "wire.decode", [&] { return MessagePack::Unpack<UserDataLoadRes>(bytes); },
      [&] { return Theirs::Unpack(bytes); });
  Compare(
      "wire.encode", [&] { return MessagePack::Pack(answer); }, [&] { return Theirs::Pack(answer); });
}
