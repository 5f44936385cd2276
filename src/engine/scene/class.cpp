#include "engine/scene/class.h"

#include <unordered_map>

#include "engine/platform/log.h"
#include "engine/scene/object.h"

namespace engine {
namespace {

std::map<std::string, Class, std::less<>>& ByName() {
  static auto& classes = *new std::map<std::string, Class, std::less<>>;
  return classes;
}

std::unordered_map<std::type_index, const Class*>& ByType() {
  static auto& classes = *new std::unordered_map<std::type_index, const Class*>;
  return classes;
}

}  // namespace

const Class* FindClass(std::string_view name) {
  const auto found = ByName().find(name);
  return found == ByName().end() ? nullptr : &found->second;
}

const Class* FindClass(std::type_index type) {
  const auto found = ByType().find(type);
  return found == ByType().end() ? nullptr : found->second;
}

Class& NewClass(const std::string& name, std::type_index type) {
  Class& made = ByName()[name];
  made.name = name;
  ByType()[type] = &made;
  return made;
}

void ReportArgument(const Component& target, const char* method) {
  const Class* known = FindClass(typeid(target));
  Log((known ? known->name : "a component") + "::" + method +
      " was called by name with an argument of the wrong type");
}

}  // namespace engine
