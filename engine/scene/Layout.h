// What a component asks of its layout. It says so once, in its source file:
//
//   SCREEN(ShopItemInfoPop, Screen,
//     WIDGETS(lb_Name, rows)  // objects, components, templates, groups, lists of them; made if the layout forgets them
//     ROWS(rows, 4)           // how many are made then
//     OPTIONAL(lb_Bonus)      // absent if the layout leaves it out
//     SETTINGS(Slot)          // plain values that a layout may set and an animation may drive
//     EVENTS(AniEnd))         // methods that a layout or an animation calls by name
//
// A Layout object is the result: the list of those members of one component.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/UniqueName.h"
#include "engine/base/Xml.h"
#include "engine/scene/SceneObject.h"

class Template;

class Layout {
 public:
  struct Setting {
    enum class Kind : uint8_t { Floats, Int, Bool, Other };

    std::string_view name;
    void* place;
    Kind kind;
    int floatCount;  // 1 for a float, 2 to 4 for vectors and colours
    bool (*read)(std::string_view text, void* place, Component& owner);
    void (*copy)(const void* from, void* to);
  };

  struct Part {
    enum class Kind : uint8_t { Object, Component, Template, Group };

    std::string_view name;
    Kind kind = Kind::Object;
    bool optional = false;
    bool isList = false;
    size_t rows = 1;  // How many are made if the layout has none.
    size_t most = 1;
    // Makes room for that many; then each is bound by its position.
    std::function<void(size_t count)> resize;
    std::function<bool(size_t index, SceneObject& object)> bindObject;
    std::function<void(size_t index, const Ref<Template>& layout)> bindTemplate;
    std::function<void(size_t index, Layout& group)> fillGroup;
    Ref<Component> (*add)(SceneObject& object) = nullptr;
  };

  struct Call {
    std::string_view name;
    std::function<void(std::string_view argument)> run;
  };

  // Lists a component's members. With an element, its attributes are read into the settings.
  explicit Layout(Component& component, const XmlNode* element = nullptr);
  // The same for a plain struct with a Fill of its own that stands in the component: a group.
  Layout(Component& component, const XmlNode* element, const std::function<void(Layout&)>& fill);

  // Null if the component has none of that name.
  const Setting* FindSetting(std::string_view name) const;
  // Calls an event; false if the component has none of that name.
  bool Raise(std::string_view event, std::string_view argument) const;

  // For a Fill that reads more than settings. While the component is built from a layout: its element, and the
  // children with a tag that are data and no objects. At any other time null and empty.
  const XmlNode* Element() const { return element; }
  std::vector<const XmlNode*> Data(std::string_view tag);

  // The object's component of a class; added, with its own widgets, and reported as forgotten, if there is none.
  template <class T>
  static Ref<T> Need(SceneObject& object) {
    Ref<T> found = object.Get<T>();
    return found.Get() ? found : AddForgotten(object, &AddTo<T>).template As<T>();
  }

  // What the macros call.
  template <class... T>
  void Widgets(bool optional, std::string_view names, T&... members) {
    (AddPart(TakeName(names), optional, members), ...);
  }
  template <class... T>
  void Settings(std::string_view names, T&... members) {
    (Set(TakeName(names), members), ...);
  }
  template <class T>
  void Set(std::string_view name, T& member);
  void Rows(std::string_view name, size_t count);
  template <class T, class Owner, class... Parameter>
  void Listen(std::string_view name, T* owner, void (Owner::*method)(Parameter...));

  template <class T>
  static Ref<Component> AddTo(SceneObject& object) {
    if constexpr (std::is_default_constructible_v<T>) return object.Add<T>();
    return {};
  }

  Component& component;
  std::vector<Setting> settings;
  std::vector<Part> parts;
  std::vector<Call> events;
  std::vector<std::string_view> dataTags;

 private:
  static std::string_view TakeName(std::string_view& names);
  static Ref<Component> AddForgotten(SceneObject& object, Ref<Component> (*add)(SceneObject&));
  static bool ReadEvent(std::string_view text, Action<>& action, Component& owner);
  void AddSetting(const Setting& setting);

  template <class T>
  void AddPart(std::string_view name, bool optional, T& member) {
    Describe<T>(parts.emplace_back(Part{.name = name, .optional = optional}),
                [&member](size_t) -> T& { return member; });
  }
  template <class T>
  void AddPart(std::string_view name, bool optional, std::vector<T>& list) {
    Part& part = parts.emplace_back(Part{.name = name, .optional = optional, .isList = true, .most = SIZE_MAX});
    part.resize = [&list](size_t count) { list.resize(count); };
    Describe<T>(part, [&list](size_t index) -> T& { return list[index]; });
  }
  template <class T, size_t N>
  void AddPart(std::string_view name, bool optional, std::array<T, N>& list) {
    Part& part = parts.emplace_back(Part{.name = name, .optional = optional, .isList = true, .rows = N, .most = N});
    Describe<T>(part, [&list](size_t index) -> T& { return list[index]; });
  }
  template <class T, class At>
  static void Describe(Part& part, At at);

  const XmlNode* element;
};

template <class T, class At>
void Layout::Describe(Part& part, At at) {
  if constexpr (std::is_same_v<T, Ref<Template>>) {
    part.kind = Part::Kind::Template;
    part.bindTemplate = [at](size_t index, const Ref<Template>& layout) { at(index) = layout; };
  } else if constexpr (std::is_same_v<T, Ref<SceneObject>>) {
    part.bindObject = [at](size_t index, SceneObject& object) { return (at(index) = Self(&object)).Get() != nullptr; };
  } else if constexpr (requires(T member) { member.GetLife(); }) {
    using Wanted = std::remove_pointer_t<decltype(T().Get())>;
    part.kind = Part::Kind::Component;
    part.bindObject = [at](size_t index, SceneObject& object) {
      return (at(index) = object.Get<Wanted>()).Get() != nullptr;
    };
    part.add = &AddTo<Wanted>;
  } else {
    part.kind = Part::Kind::Group;
    part.fillGroup = [at](size_t index, Layout& group) { at(index).Fill(group); };
  }
}

// A setting is anything that FromText reads, a Ref to something with a static Named(text), or an Action<>, which a
// layout gives as the name of an event.
template <class T>
void Layout::Set(std::string_view name, T& member) {
  constexpr bool IsFloats =
      std::is_same_v<T, float> || std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Color>;
  constexpr Setting::Kind Kind = IsFloats                  ? Setting::Kind::Floats
                                 : std::is_same_v<T, int>  ? Setting::Kind::Int
                                 : std::is_same_v<T, bool> ? Setting::Kind::Bool
                                                           : Setting::Kind::Other;
  auto read = [](std::string_view text, void* place, Component& owner) {
    T& value = *static_cast<T*>(place);
    if constexpr (std::is_same_v<T, Action<>>) {
      return ReadEvent(text, value, owner);
    } else if constexpr (requires { value.GetLife(); }) {
      value = text.empty() ? T() : std::remove_pointer_t<decltype(value.Get())>::Named(text);
      return true;
    } else {
      return FromText(text, value);
    }
  };
  auto copy = [](const void* from, void* to) {
    if constexpr (!std::is_same_v<T, Action<>>) *static_cast<T*>(to) = *static_cast<const T*>(from);
  };
  AddSetting({name, &member, Kind, IsFloats ? static_cast<int>(sizeof(T) / sizeof(float)) : 0, read, copy});
}

// An event takes nothing, or one value that FromText reads.
template <class T, class Owner, class... Parameter>
void Layout::Listen(std::string_view name, T* owner, void (Owner::*method)(Parameter...)) {
  events.push_back({name, [owner, method](std::string_view argument) {
                      [[maybe_unused]] auto read = [argument](auto value) {
                        FromText(argument, value);
                        return value;
                      };
                      (owner->*method)(read(std::remove_cvref_t<Parameter>{})...);
                    }});
}

// The classes that layouts can name.
namespace ComponentKinds {
using Adder = Ref<Component> (*)(SceneObject& object);
bool Register(std::string_view tag, Adder add);
bool RegisterPath(std::string_view path, std::string_view tag, const std::type_info& kind);
// The first that was registered for the class. Throws if there is none.
std::string_view PathOf(const std::type_info& kind);
Adder Find(std::string_view tag);                // Null if unknown.
std::string_view TagFor(std::string_view path);  // Empty if none.
// The paths that are registered for a class but have no layout yet.
std::vector<std::string> PathsOnFallback();
}  // namespace ComponentKinds

// What had to be made for a component because its layout lacks it. The widgets give such things a place and a look.
struct Scaffolding {
  Ref<Component> component;
  std::vector<Ref<SceneObject>> holders;  // Nameless, one for each member, with the made objects below it.
  std::vector<std::string_view> events;   // The component's.
  bool isWholeScreen = false;             // It is the root of a fallback.

  static inline void (*arrange)(const Scaffolding& scaffolding) = nullptr;
  // Reports a gap in a layout. The tests of the content want none.
  static void Forgot(const SceneObject& where, std::string_view what);
};

// Registers a class under a tag and defines its Fill, which fills the base first.
#define COMPONENT(tag, Class, Base, ...)                         \
  AT_START(ComponentKinds::Register(tag, &Layout::AddTo<Class>)) \
  void Class::Fill(Layout& layout) {                             \
    Base::Fill(layout);                                          \
    __VA_ARGS__                                                  \
  }
// The game's classes go by their own names.
#define SCREEN(Class, Base, ...) COMPONENT(#Class, Class, Base, __VA_ARGS__)
// For a class that has nothing of its own to fill.
#define KNOWN_TO_LAYOUTS(Class) AT_START(ComponentKinds::Register(#Class, &Layout::AddTo<Class>))
// Says which layout a screen is opened from. Until the path has a layout, the screen is made from its declaration.
#define SCREEN_PATH(Class, path) AT_START(ComponentKinds::RegisterPath(path, #Class, typeid(Class)))

#define WIDGETS(...) layout.Widgets(false, #__VA_ARGS__, __VA_ARGS__);
#define OPTIONAL(...) layout.Widgets(true, #__VA_ARGS__, __VA_ARGS__);
#define ROWS(list, count) layout.Rows(#list, count);
#define SETTINGS(...) layout.Settings(#__VA_ARGS__, __VA_ARGS__);
#define EVENTS(...) LAYOUT_RESCAN(LAYOUT_EVENTS(__VA_ARGS__))

// The preprocessor's way to loop; it reaches 16 events in one EVENTS.
#define LAYOUT_EVENTS(method, ...)                                              \
  layout.Listen(#method, this, &std::remove_pointer_t<decltype(this)>::method); \
  __VA_OPT__(LAYOUT_MORE_EVENTS LAYOUT_PARENTHESES(__VA_ARGS__))
#define LAYOUT_MORE_EVENTS() LAYOUT_EVENTS
#define LAYOUT_PARENTHESES ()
#define LAYOUT_RESCAN(...) LAYOUT_RESCAN4(LAYOUT_RESCAN4(LAYOUT_RESCAN4(__VA_ARGS__)))
#define LAYOUT_RESCAN4(...) LAYOUT_RESCAN1(LAYOUT_RESCAN1(LAYOUT_RESCAN1(LAYOUT_RESCAN1(__VA_ARGS__))))
#define LAYOUT_RESCAN1(...) __VA_ARGS__
