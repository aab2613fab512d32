// How TypeOf<T>() describes each sort of C++ type. The second half of Type.h: include that.
#pragma once

#include <bit>
#include <initializer_list>
#include <type_traits>

#include "engine/base/Type.h"

// Each maker names its Kind, and its Describe adds what that kind needs.
template <class T>
struct TypeMaker {
  static_assert(
      requires { T::FieldNames(); }, "Not a type that records can hold: is FIELDS missing, or an include?");
  static constexpr TypeKind Kind = TypeKind::Record;
  static void Describe(Type& type);
};

namespace TypeDetail {

struct Member {
  const void* address;
  TypeKind kind;
  LazyType type;
  uint32_t positions;
};

// How many fields a member becomes in its record: one, or N for a Gap<N>, so that the members
// after a gap keep their positions.
template <class T>
inline constexpr uint32_t Positions = 1;
template <uint32_t N>
inline constexpr uint32_t Positions<Gap<N>> = N;

void AddFields(Type& type, const void* sample, std::string_view names, std::initializer_list<Member> members);
[[noreturn]] void FailSliced(const std::type_info& exactClass);

// Given to a record's Fields method, to be called with its members. The function that describes a
// member's type is stored and not called, or a record with a Ref to its own kind would need its
// description while that is being made. Names are matched by position, so both lists must have the
// same order.
struct FieldCollector {
  template <class... M>
  void operator()(M&... members) const {
    AddFields(type, sample, names, {Member{&members, TypeMaker<M>::Kind, &TypeOf<M>, Positions<M>}...});
  }

  Type& type;
  const void* sample;
  std::string names;
};

template <TypeKind K>
struct Single {
  static constexpr TypeKind Kind = K;
  static void Describe(Type&) {}
};

template <class Integer>
constexpr TypeKind IntegerKind() {
  const TypeKind narrowest = std::is_signed_v<Integer> ? TypeKind::Int8 : TypeKind::UInt8;
  // Counts on the enumerators standing in order of size: uint32_t has 4 bytes, countr_zero gives
  // 2, and two steps after UInt8 comes UInt32.
  return TypeKind(int(narrowest) + std::countr_zero(sizeof(Integer)));
}

template <class E>
Contents ContentsOf(const List<E>& list) {
  return {list.data(), uint32_t(list.size()), list.IsAbsent()};
}

template <class E>
void Holds(Type& type) {
  type.element = &TypeOf<E>;
  type.stride = sizeof(E);
}

// Holds for a union's base and for the classes that inherit the name UnionBase from it; the next
// concept holds for the base alone.
template <class T>
concept InUnion = requires { typename T::UnionBase; };
template <class T>
concept UnionBase = InUnion<T> && std::is_same_v<T, typename T::UnionBase>;

}  // namespace TypeDetail

template <class T>
void TypeMaker<T>::Describe(Type& type) {
  // The sample is there to measure offsets, so T must be default constructible, and nothing may
  // keep an address inside it after this method.
  T sample{};
  sample.Fields(TypeDetail::FieldCollector{type, &sample, T::FieldNames()});
  if constexpr (requires { T::ReadsAnyValue; }) type.readsAnyValue = T::ReadsAnyValue;
  if constexpr (requires { sample.AfterRead(); }) {
    type.afterRead = [](void* record) { static_cast<T*>(record)->AfterRead(); };
  }
}

// bool satisfies std::integral as well, but a full specialisation wins over a partial one.
// Otherwise it would get the kind UInt8.
template <>
struct TypeMaker<bool> : TypeDetail::Single<TypeKind::Bool> {};
template <std::integral T>
struct TypeMaker<T> : TypeDetail::Single<TypeDetail::IntegerKind<T>()> {};
template <>
struct TypeMaker<float> : TypeDetail::Single<TypeKind::Float> {};
template <>
struct TypeMaker<double> : TypeDetail::Single<TypeKind::Double> {};
template <>
struct TypeMaker<Text> : TypeDetail::Single<TypeKind::Text> {};
template <>
struct TypeMaker<Decimal> : TypeDetail::Single<TypeKind::Decimal> {};
template <>
struct TypeMaker<DateTime> : TypeDetail::Single<TypeKind::DateTime> {};
template <>
struct TypeMaker<TimeSpan> : TypeDetail::Single<TypeKind::TimeSpan> {};
template <uint32_t N>
struct TypeMaker<Gap<N>> : TypeDetail::Single<TypeKind::Gap> {};

template <class E>
  requires std::is_enum_v<E>
struct TypeMaker<E> {
  static constexpr TypeKind Kind = TypeDetail::IntegerKind<std::underlying_type_t<E>>();
  static void Describe(Type& type) {
    if constexpr (NamedEnum<E>) type.enumNames = &NamesOf(E{});
  }
};

template <class T>
struct TypeMaker<Ref<T>> {
  static_assert(sizeof(T) > 0, "Include the header of every record that this one refers to");
  // A Ref to the base itself is a Union, whose record may be of several classes; a Ref to a class
  // derived from that base is a plain Ref.
  static constexpr TypeKind Kind = TypeDetail::UnionBase<T> ? TypeKind::Union : TypeKind::Ref;

  static void Describe(Type& type) {
    type.contents = [](const void* holder) {
      T* held = static_cast<const Ref<T>*>(holder)->Get();
      return Contents{held, held != nullptr, held == nullptr};
    };
    // typeid of a polymorphic object gives the class it really has, and dynamic_cast to void*
    // gives the start of the whole object, which may differ from the address of the T inside it.
    if constexpr (std::is_polymorphic_v<T>) {
      type.exact = [](void* first) {
        T* held = static_cast<T*>(first);
        return ExactRecord{typeid(*held), dynamic_cast<void*>(held)};
      };
    }
    type.unshare = &Unshare;
    if constexpr (TypeDetail::InUnion<T>) type.cases = &Union::Of<typename T::UnionBase>();
    // A Union gets no element or make here, since each Case brings its own record type and make.
    if constexpr (Kind == TypeKind::Ref) {
      static_assert(TypeMaker<T>::Kind == TypeKind::Record, "A Ref holds a record");
      TypeDetail::Holds<T>(type);
      type.make = [](void* holder, size_t) -> void* { return (*static_cast<Ref<T>*>(holder) = New<T>()).Get(); };
    }
  }

  // The holder must not be absent, since the Ref is dereferenced at once. A derived record copied
  // as T would lose its own members, so it is copied by the case of its exact class, and
  // FailSliced is called when T belongs to no union.
  static void Unshare(void* holder) {
    auto& ref = *static_cast<Ref<T>*>(holder);
    T& held = *ref;
    if constexpr (Kind == TypeKind::Ref) {
      if (typeid(held) == typeid(T)) {
        ref = New<T>(held);
        return;
      }
    }
    if constexpr (TypeDetail::InUnion<T>) {
      // The case replaces what a Ref to the base holds, so it works on a temporary one. The copy
      // has the same class as the original, which makes the cast back down to T valid.
      Ref<typename T::UnionBase> base = ref;
      Union::Of<typename T::UnionBase>().Require(typeid(held)).unshare(&base);
      ref = Ref<T>(static_cast<T*>(base.Get()), base.GetLife());
    } else {
      TypeDetail::FailSliced(typeid(held));
    }
  }
};

template <class T>
struct TypeMaker<std::optional<T>> {
  static constexpr TypeKind Kind = TypeKind::Optional;
  static void Describe(Type& type) {
    TypeDetail::Holds<T>(type);
    type.contents = [](const void* holder) {
      auto& value = *static_cast<const std::optional<T>*>(holder);
      return value ? Contents{const_cast<T*>(&*value), 1, false} : Contents{};
    };
    type.make = [](void* holder, size_t) -> void* { return &static_cast<std::optional<T>*>(holder)->emplace(); };
    // The value lies inside the optional itself, so there is no shared storage to part from.
    type.unshare = [](void*) {};
  }
};

template <class E>
struct TypeMaker<List<E>> {
  static constexpr TypeKind Kind = std::is_same_v<E, uint8_t> ? TypeKind::Binary : TypeKind::List;
  static void Describe(Type& type) {
    TypeDetail::Holds<E>(type);
    type.contents = [](const void* list) { return TypeDetail::ContentsOf(*static_cast<const List<E>*>(list)); };
    type.make = [](void* list, size_t count) -> void* {
      return (*static_cast<List<E>*>(list) = List<E>::OfSize(count)).data();
    };
    type.unshare = [](void* list) { *static_cast<List<E>*>(list) = static_cast<List<E>*>(list)->Clone(); };
  }
};

template <class E>
struct TypeMaker<Set<E>> {
  static_assert(sizeof(E) == 1, "A set is searched from end to end, so the wire must not be able to make it long");
  static constexpr TypeKind Kind = TypeKind::List;
  static void Describe(Type& type) {
    TypeDetail::Holds<E>(type);
    type.contents = [](const void* set) { return TypeDetail::ContentsOf(static_cast<const Set<E>*>(set)->members); };
    type.make = [](void* set, size_t count) -> void* { return (Of(set).members = List<E>::OfSize(count)).data(); };
    type.unshare = [](void* set) { Of(set) = Of(set).Clone(); };
    // Filling writes straight into members, so repeats are dropped only here: 3, 5, 3 leaves two
    // members.
    type.settle = [](void* set) {
      Of(set) = Set<E>::From(Of(set).members);
      return true;
    };
  }
  static Set<E>& Of(void* set) { return *static_cast<Set<E>*>(set); }
};

template <class K, class V>
struct TypeMaker<std::pair<K, V>> {
  static constexpr TypeKind Kind = TypeKind::Record;
  static void Describe(Type& type) {
    std::pair<K, V> sample{};
    // A pair has no Fields method, so the collector is called directly: first becomes Key and
    // second becomes Value.
    TypeDetail::FieldCollector{type, &sample, "Key,Value"}(sample.first, sample.second);
  }
};

template <class K, class V>
struct TypeMaker<Map<K, V>> {
  using Entry = typename Map<K, V>::Entry;
  static constexpr TypeKind Kind = TypeKind::Map;
  static void Describe(Type& type) {
    TypeDetail::Holds<Entry>(type);
    type.contents = [](const void* map) {
      return TypeDetail::ContentsOf(static_cast<const Map<K, V>*>(map)->Entries());
    };
    type.make = [](void* map, size_t count) -> void* {
      return (Of(map) = Map<K, V>::FromEntries(List<Entry>::OfSize(count))).Entries().data();
    };
    type.unshare = [](void* map) { Of(map) = Of(map).Clone(); };
    type.settle = [](void* map) {
      // Of two equal keys IndexOf can give one position only, so one of their entries fails the
      // test: keys 7, 9, 7 give false whether 7 is found at 0 or at 2. An empty map passes.
      int position = 0;
      for (const Entry& entry : Of(map)) {
        if (Of(map).IndexOf(entry.first) != position++) return false;
      }
      return true;
    };
  }
  static Map<K, V>& Of(void* map) { return *static_cast<Map<K, V>*>(map); }
};

namespace TypeDetail {

// The part that is the same for every T stays out of line, to keep each record's share of the build small.
const Type& MakeType(TypeKind kind, uint32_t size, const std::type_info& id, void (*clear)(void*),
                     void (*describe)(Type&));

template <class T>
constexpr void (*ClearFor())(void*) {
  // Null sends Clear through the fields. Assigning T{} would also reset members that are not in
  // FIELDS.
  if constexpr (TypeMaker<T>::Kind == TypeKind::Record) {
    return nullptr;
  } else {
    return [](void* value) { *static_cast<T*>(value) = T{}; };
  }
}

}  // namespace TypeDetail

template <class T>
const Type& TypeOf() {
  // Describe must not ask for TypeOf of its own T: that would enter this initialisation a second
  // time, which is undefined. Field and element types are therefore kept as LazyType.
  static const Type& type = TypeDetail::MakeType(TypeMaker<T>::Kind, sizeof(T), typeid(T), TypeDetail::ClearFor<T>(),
                                                 &TypeMaker<T>::Describe);
  return type;
}
