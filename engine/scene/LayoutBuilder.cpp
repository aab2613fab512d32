/*
 * Turns an expanded element tree into scene objects and fills the members of their components. The
 * work goes in two passes joined by the list of askers: the first makes the objects and queues
 * their components, the second takes the queue in order and finds objects or templates for each
 * part. Finding needs the whole tree to stand, so it cannot begin earlier. Groups and components
 * met while binding join the same queue. Attributes are checked last, when everything that could
 * read them is in the list.
 */
#include "engine/scene/LayoutBuilder.h"

#include <algorithm>
#include <map>

#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"

namespace {

// Components that name each other as widgets would otherwise be made without end.
constexpr int DeepestMaking = 4;

constexpr std::string_view ObjectAttributes[] = {"name",   "as",    "is",       "at",       "turn",   "scale",
                                                 "hidden", "layer", "disabled", "fallback", "locked", "excuse"};

bool IsPlain(std::string_view tag) { return tag == "object" || tag == "scene" || tag == "template" || tag == "with"; }

bool ListHas(const std::string* list, std::string_view name) {
  if (!list) return false;
  std::vector<std::string_view> parts = ListParts(*list);
  return std::ranges::find(parts, name) != parts.end();
}

bool Answers(const XmlNode& element, std::string_view name) {
  const std::string* own = element.Find("name");
  return (own && *own == name) || ListHas(element.Find("as"), name);
}

// Does not go into a template, whether it matches or not, so one nested in another is never
// offered.
void CollectTemplates(const XmlNode& below, std::string_view name, std::vector<const XmlNode*>& found) {
  for (const XmlNode& child : below.children) {
    if (child.tag != "template") {
      CollectTemplates(child, name, found);
    } else if (Answers(child, name)) {
      found.push_back(&child);
    }
  }
}

// "." is the object itself. Anything else is a path or a name below it, or below the nearest parent that has it.
Ref<SceneObject> Resolve(const Ref<SceneObject>& from, std::string_view reference) {
  if (reference == ".") return from;
  if (reference == "..") return from->Parent();
  // Each level tries a path, then a name at whatever depth, then its own name, before the search
  // climbs, so a near object wins over a far one of the same name.
  for (Ref<SceneObject> at = from; at.Get(); at = at->Parent()) {
    if (Ref<SceneObject> found = at->Find(reference)) return found;
    if (Ref<SceneObject> found = at->FindBelow(reference)) return found;
    if (at->name == reference) return at;
  }
  return {};
}

}  // namespace

Ref<SceneObject> LayoutBuilder::Build(const std::shared_ptr<const XmlNode>& element, const Ref<SceneObject>& parent,
                                      const std::string& name) {
  Ref<SceneObject> root = SceneObject::Make(name, parent);
  // Hidden before it has components, so that no hook of theirs runs until their members are bound.
  root->Hide();
  try {
    BuildObject(*root, element);
    BindAll();
    CheckAttributes();
  } catch (...) {
    root->DestroyNow();
    throw;
  }
  return root;
}

Ref<Component> LayoutBuilder::AddFromDeclaration(SceneObject& object, ComponentKinds::Adder add) {
  bool active = object.IsActive();
  object.Hide();  // Its OnCreate has to wait for its widgets.
  Ref<Component> component = add(object);
  // No element goes with this layout, so its parts are found by name or made. Starting at 1 counts
  // the component itself as one made level.
  if (component.Get()) askers.push_back({Self(&object), Layout(*component), 1});
  BindAll();
  object.SetActive(active);
  return component;
}

void LayoutBuilder::BuildObject(SceneObject& object, const std::shared_ptr<const XmlNode>& element) {
  object.source = element;
  object.name = element->Get("name", object.name);
  object.position = element->Get<Vec3>("at");
  object.rotation = element->Get<Quat>("turn");
  object.scale = element->Get("scale", Vec3::One);
  if (const std::string* layer = element->Find("layer")) object.layer = Layers::Named(*layer);
  if (object.layer < 0) element->FailAttribute("layer");
  if (element->Get<bool>("hidden")) object.Hide();

  // Some child elements are data for a component and not objects. Only the components of this
  // element decide that, not those added by a "with" child.
  std::vector<const Layout*> own = AddComponents(object, *element);
  auto isData = [&](const XmlNode& child) {
    return std::ranges::any_of(
        own, [&](const Layout* layout) { return std::ranges::count(layout->dataTags, child.tag) > 0; });
  };
  for (const XmlNode& child : element->children) {
    if (child.tag == "template" || isData(child)) continue;
    if (child.tag == "with") {
      AddComponents(object, child);
    } else {
      // This pointer shares ownership of the whole tree but points at the child, so the element
      // lives as long as an object has it as its source.
      BuildObject(*SceneObject::Make({}, Self(&object)), {element, &child});
    }
  }
}

std::vector<const Layout*> LayoutBuilder::AddComponents(SceneObject& object, const XmlNode& element) {
  elements.push_back(&element);
  auto tags = element.Get<std::vector<std::string>>("is");
  // The tag is itself a component and comes first: the tag "List" with is="Fade" gives List, then
  // Fade.
  if (!IsPlain(element.tag)) tags.insert(tags.begin(), element.tag);

  std::vector<const Layout*> layouts;
  for (const std::string& tag : tags) {
    ComponentKinds::Adder add = ComponentKinds::Find(tag);
    Ref<Component> component = add ? add(object) : Ref<Component>();
    if (!component.Get()) element.Fail("there is no component " + tag);
    if (layouts.empty() && element.Get<bool>("disabled")) component->SetEnabled(false);
    askers.push_back({Self(&object), Layout(*component, &element)});
    // A deque does not move its elements when it grows at the end, so these pointers stay good, as
    // does the asker that Bind holds while it queues more.
    layouts.push_back(&askers.back().layout);
  }
  return layouts;
}

void LayoutBuilder::BindAll() {
  // By position: groups and made components join the list on the way.
  for (size_t i = 0; i < askers.size(); ++i) Bind(askers[i]);
  if (!Scaffolding::arrange) return;
  // Inner things first, so that outer ones know how much room they take.
  for (auto made = scaffoldings.rbegin(); made != scaffoldings.rend(); ++made) Scaffolding::arrange(*made);
}

void LayoutBuilder::Bind(Asker& asker) {
  const XmlNode* element = asker.layout.Element();
  Scaffolding scaffolding{.component = Self(&asker.layout.component),
                          .isWholeScreen = element && element->Find("fallback")};
  bool hasLayout = element && !scaffolding.isWholeScreen;

  for (const Layout::Part& part : asker.layout.parts) {
    if (part.kind == Layout::Part::Kind::Template) {
      BindTemplates(asker, part);
      continue;
    }
    std::vector<Ref<SceneObject>> found = Candidates(asker, part);
    // An attribute that lists nothing is still an answer: the member gets no objects, and none are
    // made.
    bool saidNone = element && element->Find(part.name);
    if (!found.empty() || saidNone) {
      BindObjects(asker, part, found, asker.madeAbove);
    } else if (!(part.optional && hasLayout) && asker.madeAbove < DeepestMaking) {
      if (hasLayout) Scaffolding::Forgot(*asker.scope, part.name);
      scaffolding.holders.push_back(MakeMissing(asker, part));
    }
  }

  if (scaffolding.isWholeScreen) Scaffolding::Forgot(*asker.scope, "everything");
  for (const Layout::Call& event : asker.layout.events) scaffolding.events.push_back(event.name);
  if (scaffolding.isWholeScreen || !scaffolding.holders.empty()) scaffoldings.push_back(std::move(scaffolding));
}

void LayoutBuilder::BindTemplates(Asker& asker, const Layout::Part& part) {
  std::vector<Ref<Template>> layouts;
  const XmlNode* element = asker.layout.Element();
  // Paths in the attribute rule out templates written inside the object's element. If the source
  // that counts gives none, a required part gets as many empty objects as it has rows.
  if (const std::string* paths = element ? element->Find(part.name) : nullptr) {
    for (std::string_view path : ListParts(*paths)) layouts.push_back(Template::Named(path));
  } else if (const auto& source = asker.scope->source) {
    std::vector<const XmlNode*> found;
    CollectTemplates(*source, part.name, found);
    for (const XmlNode* one : found)
      layouts.push_back(New<Template>(Template{{source, one}, one->Get<std::string>("name")}));
  }
  if (layouts.empty() && !part.optional) {
    if (element && !element->Find("fallback")) Scaffolding::Forgot(*asker.scope, part.name);
    layouts.assign(part.rows, Template::Parse("<object/>"));
  }
  layouts.resize(std::min(layouts.size(), part.most));
  if (part.resize) part.resize(layouts.size());
  for (size_t i = 0; i < layouts.size(); ++i) part.bindTemplate(i, layouts[i]);
}

void LayoutBuilder::BindObjects(Asker& asker, const Layout::Part& part, const std::vector<Ref<SceneObject>>& objects,
                                int madeAbove) {
  size_t count = std::min(objects.size(), part.most);
  if (part.resize) part.resize(count);
  if (!part.resize && !part.optional && count > 0 && count < part.most)
    Scaffolding::Forgot(*asker.scope, "some of " + std::string(part.name));

  for (size_t i = 0; i < count; ++i) {
    // The place still counts: "A", "-" and "C" fill 0 and 2.
    if (!objects[i].Get()) continue;  // A gap in a list.
    SceneObject& object = *objects[i];
    if (part.kind == Layout::Part::Kind::Group) {
      auto fill = [&](Layout& group) { part.fillGroup(i, group); };
      // A group shares its component but has the object's element and looks for its parts below
      // the object. It passes the depth on unchanged, since it is no made level of its own.
      askers.push_back({objects[i], Layout(asker.layout.component, object.source.get(), fill), madeAbove});
    } else if (!part.bindObject(i, object)) {
      // A written object of the wrong kind is an error of the layout. One without a source gets
      // the component added and is then bound a second time.
      if (object.source) object.source->Fail("it is not the kind of thing that " + std::string(part.name) + " needs");
      if (Ref<Component> made = part.add(object); made.Get()) askers.push_back({objects[i], Layout(*made), madeAbove});
      part.bindObject(i, object);
    }
  }
}

// Screens hide the parents of their labels, so each member gets a holder of its own.
Ref<SceneObject> LayoutBuilder::MakeMissing(Asker& asker, const Layout::Part& part) {
  // Holder and members have no source, so CollectNamed later passes over them and all below.
  Ref<SceneObject> holder = SceneObject::Make({}, asker.scope);
  for (size_t i = 0; i < part.rows; ++i) SceneObject::Make(std::string(part.name), holder);
  BindObjects(asker, part, holder->Children(), asker.madeAbove + 1);
  return holder;
}

std::vector<Ref<SceneObject>> LayoutBuilder::Candidates(const Asker& asker, const Layout::Part& part) const {
  std::vector<Ref<SceneObject>> found;
  const XmlNode* element = asker.layout.Element();
  const std::string* references = element ? element->Find(part.name) : nullptr;
  if (!references) {
    CollectNamed(*asker.scope, part.name, found);
    return found;
  }
  for (std::string_view reference : part.isList ? ListParts(*references) : std::vector<std::string_view>{*references}) {
    found.push_back(reference == "-" ? Ref<SceneObject>() : Resolve(asker.scope, reference));
    if (reference != "-" && !found.back().Get()) element->Fail("there is no object " + std::string(reference));
  }
  return found;
}

// A name belongs to the nearest component above it that asks for it.
void LayoutBuilder::CollectNamed(const SceneObject& below, std::string_view name,
                                 std::vector<Ref<SceneObject>>& found) const {
  for (const Ref<SceneObject>& child : below.Children()) {
    if (!child->source) continue;
    if (Answers(*child->source, name)) found.push_back(child);
    // The child itself counts for the one asking above, so it joins the list before this mark. If
    // the child asks for the same name, only the finds below it are taken back: with 3 at the mark
    // and 5 after, 3 stay.
    size_t before = found.size();
    CollectNamed(*child, name, found);
    if (found.size() > before && Asks(*child, name)) found.resize(before);
  }
}

bool LayoutBuilder::Asks(const SceneObject& object, std::string_view name) const {
  return std::ranges::any_of(askers, [&](const Asker& asker) {
    return asker.scope.Get() == &object && std::ranges::count(asker.layout.parts, name, &Layout::Part::name) > 0;
  });
}

// An attribute that nobody reads is a slip of the pen.
void LayoutBuilder::CheckAttributes() const {
  // Several components and groups may read one element, and it is enough if one of them knows the
  // attribute.
  std::multimap<const XmlNode*, const Layout*> readers;
  for (const Asker& asker : askers) readers.emplace(asker.layout.Element(), &asker.layout);

  for (const XmlNode* element : elements) {
    auto [first, last] = readers.equal_range(element);
    for (const XmlNode::Attribute& attribute : element->attributes) {
      auto reads = [&](const auto& reader) {
        return reader.second->FindSetting(attribute.name) ||
               std::ranges::count(reader.second->parts, attribute.name, &Layout::Part::name) > 0;
      };
      if (std::ranges::count(ObjectAttributes, attribute.name) > 0 || std::any_of(first, last, reads)) continue;
      element->Fail("nothing here has a setting " + attribute.name);
    }
  }
}
