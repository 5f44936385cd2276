#include "engine/scene/object.h"

namespace engine {

// A component that doesn't override these is only called once.
void Component::Update() { updates_ = false; }
void Component::LateUpdate() { updates_late_ = false; }

Object& Component::object() const { return object_ ? *object_ : Blank<Object>(); }

Box Component::TouchArea() const { return {{}, object().size()}; }

bool Component::Call(std::string_view method, const std::any& argument) {
  if (!alive()) return false;
  if (class_) {
    if (const auto m = class_->methods.find(method); m != class_->methods.end()) {
      m->second(*this, argument);
      return true;
    }
    if (const auto r = class_->routines.find(method); r != class_->routines.end()) {
      Run(method, r->second(*this, argument));
      return true;
    }
  }
  if (method != "Start") return false;
  Start();
  return true;
}

void Component::BindFields(Object& outer) {
  if (!class_ || !alive()) return;
  for (auto& [name, field] : class_->fields)
    if (Object* found = outer.FindChild(name)) field(*this).Bind(*found);
}

}  // namespace engine
