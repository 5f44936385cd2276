// Finds objects by name, tag or class. Those with the same name are kept in the order in which they
// were given it.
#include <boost/unordered/unordered_flat_map.hpp>
#include <unordered_map>

#include "engine/scene/inside.h"
#include "engine/scene/name_hash.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

struct Bearers {  // a linked list of the objects with one name
  Object *first = nullptr, *last = nullptr;
};
using Names = boost::unordered_flat_map<std::string, Bearers, NameHash, std::equal_to<>>;
using Classes = std::unordered_map<std::type_index, std::list<Component*>>;

Names& names = *new Names;
Classes& classes = *new Classes;

}  // namespace

void Object::EnlistName() {
  if (name_.empty()) return;
  auto& [first, last] = names[name_];
  named_ = true;
  next_named_ = nullptr;
  previous_named_ = last;
  (last ? last->next_named_ : first) = this;
  last = this;
}

void Object::DelistName() {
  if (!std::exchange(named_, false)) return;
  const auto found = names.find(name_);
  auto& [first, last] = found->second;
  (previous_named_ ? previous_named_->next_named_ : first) = next_named_;
  (next_named_ ? next_named_->previous_named_ : last) = previous_named_;
  if (!first) names.erase(found);
}

std::list<Component*>::iterator EnlistClass(Component& part) {
  auto& same = classes[typeid(part)];
  return same.insert(same.end(), &part);
}

void DelistClass(const Component& part, std::list<Component*>::iterator place) {
  classes[typeid(part)].erase(place);
}

Object* Find(std::string_view name) {
  const auto found = names.find(name);
  if (found == names.end()) return nullptr;
  for (auto* o = found->second.first; o; o = o->next_named_)
    if (o->Visible()) return o;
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
