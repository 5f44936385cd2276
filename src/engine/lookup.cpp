// Who is found by name, tag or class. Those of one name stand in the order of their coming.
#include <unordered_map>

#include "engine/inside.h"
#include "engine/world.h"

namespace engine {
namespace {

struct Hash {
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>{}(name); }
};
using Names = std::unordered_map<std::string, std::list<Object*>, Hash, std::equal_to<>>;
using Classes = std::unordered_map<std::type_index, std::list<Component*>>;

Names& names = *new Names;
Classes& classes = *new Classes;

}  // namespace

std::list<Object*>::iterator EnlistName(Object& object) {
  auto& same = names[object.name()];
  return same.insert(same.end(), &object);
}

void DelistName(const std::string& name, std::list<Object*>::iterator place) {
  const auto same = names.find(name);
  same->second.erase(place);
  if (same->second.empty()) names.erase(same);
}

std::list<Component*>::iterator EnlistClass(Component& part) {
  auto& same = classes[typeid(part)];
  return same.insert(same.end(), &part);
}

void DelistClass(const Component& part, std::list<Component*>::iterator place) {
  classes[typeid(part)].erase(place);
}

Object* Find(std::string_view name) {
  const auto same = names.find(name);
  if (same == names.end()) return nullptr;
  for (Object* object : same->second)
    if (object->Visible()) return object;
  return nullptr;
}

std::vector<Object*> FindTagged(std::string_view tag) {
  std::vector<Object*> found;
  const auto look = [&](auto& self, Object& object) -> void {
    if (!object.shown()) return;
    if (object.tag == tag) found.push_back(&object);
    for (auto& child : object.children()) self(self, *child);
  };
  look(look, Root());
  return found;
}

Component* FindComponent(std::type_index type) {
  const auto same = classes.find(type);
  return same == classes.end() || same->second.empty() ? nullptr : same->second.front();
}

void SendMessage(std::string_view object, std::string_view method, const std::any& argument) {
  if (Object* found = Find(object)) found->Call(method, argument);
}

}  // namespace engine
