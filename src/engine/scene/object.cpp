#include "engine/scene/object.h"

#include "engine/platform/log.h"
#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {

Object::Object(std::string name) : name_(std::move(name)) {}

Object::~Object() {
  if (alive()) EndAll();
}

// ---- the tree

Object& Object::Add(std::string name) {
  if (!alive()) return Blank<Object>();  // a destroyed object gets no children
  Object& child = *children_.emplace_back(std::make_unique<Object>(std::move(name)));
  child.parent_ = this;
  child.EnlistName();
  Changed();
  return child;
}

void Object::Rename(std::string name) {
  if (!alive() || name == name_) return;
  DelistName();
  name_ = std::move(name);
  EnlistName();
}

void Object::MoveTo(Object& parent) {
  if (!alive() || !parent.alive() || !parent_ || leaving_ || &parent == parent_) return;
  for (auto* o = &parent; o; o = o->parent_)
    if (o == this) return;
  auto& siblings = parent_->children_;
  const auto self = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  parent.children_.push_back(std::move(*self));
  siblings.erase(self);
  parent_->Changed();
  parent_ = &parent;
  parent.Changed();
  StartsMayBeDue();
}

void Object::Destroy() {
  if (!alive() || !parent_ || leaving_) return;
  leaving_ = true;
  auto& siblings = parent_->children_;
  const auto self = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  FreeLater(std::move(*self));
  siblings.erase(self);
  parent_->Changed();
  Delist();
  // While Destroyed runs, components can still read their widgets, to save what was typed.
  std::vector<Ref<Component>> parts;
  AllParts(parts);
  for (auto& part : parts)
    if (part) part->Destroyed();
  EndAll();
}

void Object::DestroyChildren() {
  std::vector<Ref<Object>> all;
  for (auto& child : children_) all.emplace_back(*child);
  for (auto& child : all)
    if (child) child->Destroy();
}

void Object::Delist() {
  DelistName();
  for (auto& part : parts_) {
    if (part->listed_) DelistClass(*part, *part->listed_);
    part->listed_.reset();
  }
  for (auto& child : children_) child->Delist();
}

void Object::EndAll() {
  Delist();
  End();
  for (auto& part : parts_) part->End();
  for (auto& child : children_) child->EndAll();
}

void Object::AllParts(std::vector<Ref<Component>>& parts) const {
  for (auto& part : parts_) parts.emplace_back(*part);
  for (auto& child : children_) child->AllParts(parts);
}

void Object::Show(bool on) {
  if (!alive() || shown_ == on) return;
  shown_ = on;
  Changed();
  if (on) StartsMayBeDue();
}

bool Object::Visible() const {
  const Object* top = this;
  while (top->shown_ && !top->leaving_ && top->parent_) top = top->parent_;
  return top->shown_ && top == &Root();
}

Object* Object::FindChild(std::string_view name) {
  if (!alive()) return nullptr;
  if (name_ == name) return this;
  for (auto& child : children_)
    if (Object* found = child->FindChild(name)) return found;
  return nullptr;
}

// ---- parts

Component& Object::Attach(std::unique_ptr<Component> part, const Class* known) {
  Component& added = *part;
  if (!alive()) {
    added.End();
    FreeLater(std::move(part));
    return added;
  }
  added.object_ = this;
  added.class_ = known;
  parts_.push_back(std::move(part));
  added.listed_ = EnlistClass(added);
  if (auto* camera = dynamic_cast<Camera*>(&added)) camera_ = camera;
  if (added.ScaleIsSize()) scale_is_size_ = true;
  Changed();
  Join(added);
  return added;
}

void Object::Call(std::string_view method, const std::any& argument) {
  bool found = false;
  for (size_t i = 0; i < parts_.size(); i++) found |= parts_[i]->Call(method, argument);
  if (!found && alive()) Log("\"" + name_ + "\" doesn't know " + std::string(method));
}

void Object::CallAbove(std::string_view method, const std::any& argument) {
  if (method.empty()) return;
  for (auto* o = this; o; o = o->parent_) {
    bool found = false;
    for (size_t i = 0; i < o->parts_.size(); i++) found |= o->parts_[i]->Call(method, argument);
    if (found) return;
  }
  if (alive()) Log("\"" + name_ + "\" calls " + std::string(method) + ", which nobody knows");
}

// ---- in space

Vec3 Object::position() const {
  LayOut();
  return position_;
}

Vec Object::size() const {
  LayOut();
  return size_;
}

Vec Object::scale() const { return scale_is_size_ ? scale_ * size() : scale_; }

void Object::SetPosition(Vec at) { SetPosition(Vec3{at.x, at.y, position_.z}); }

void Object::SetPosition(Vec3 at) {
  if (!alive()) return;
  // An object that is stretched between two edges stays so, and is only shifted.
  const auto leave = [](std::optional<float>& low, std::optional<float>& high, float shift) {
    if (low && high) {
      const float both = *low + *high;
      low = both / 2 + shift;
      high = both / 2 - shift;
    } else {
      low.reset();
      high.reset();
    }
  };
  leave(place.left, place.right, at.x);
  leave(place.bottom, place.top, at.y);
  // In a row or grid `place.at` is a shift, so it stays; the next layout puts the object back.
  if (!parent_ || parent_->arrangement.flow == Flow::kFree) place.at = at.xy();
  if (at == position_) return;
  position_ = at;
  NeedsDrawing();
}

void Object::SetDepth(float z) {
  if (!alive() || z == position_.z) return;
  position_.z = z;
  NeedsDrawing();
}

void Object::SetSize(Vec size) {
  if (!alive() || (place.width == size.x && place.height == size.y && size == size_)) return;
  // An object that was stretched keeps its middle.
  const bool wide = place.left && place.right, high = place.top && place.bottom;
  const Vec3 middle = wide || high ? position() : position_;
  if (wide) {
    place.left = place.right = {};
    place.at.x = middle.x;
  }
  if (high) {
    place.top = place.bottom = {};
    place.at.y = middle.y;
  }
  place.width = size.x;
  place.height = size.y;
  const bool alone = children_.empty() && parent_ && parent_->arrangement.flow == Flow::kFree &&
                     !place.left && !place.right && !place.top && !place.bottom;
  if (!alone) return Changed();
  size_ = size;
  measured_ = false;
  NeedsDrawing();
}

void Object::SetScale(Vec scale) {
  if (!alive()) return;
  if (scale_is_size_) {
    SetSize({std::abs(scale.x), std::abs(scale.y)});
    scale = {scale.x < 0 ? -1.f : 1.f, scale.y < 0 ? -1.f : 1.f};
  }
  if (scale == scale_) return;
  scale_ = scale;
  NeedsDrawing();
}

void Object::SetTurn(float degrees) {
  if (!alive() || degrees == turn_) return;
  turn_ = degrees;
  NeedsDrawing();
}

void Object::SetAlpha(float alpha) {
  if (!alive() || alpha == alpha_) return;
  alpha_ = std::clamp(alpha, 0.f, 1.f);
  NeedsDrawing();
}

void Object::SetTint(Color tint) {
  if (!alive() || tint == tint_) return;
  tint_ = tint;
  NeedsDrawing();
}

Placement Object::InParent() const {
  LayOut();
  return {position_.xy(), scale_, turn_};
}

Placement Object::OnScreen() const {
  if (!parent_) return InParent();
  const Placement outside = parent_->OnScreen();
  return (parent_->camera_ ? outside.Of(parent_->camera_->View()) : outside).Of(InParent());
}

Box Object::Bounds(const Object& of) const {
  const Placement space = of.OnScreen();
  std::optional<Box> all;
  const auto join = [&](auto& self, const Object& o) -> void {
    if (!o.shown_) return;
    const bool looks =
        std::ranges::any_of(o.parts_, [](auto& p) { return p->NaturalSize() != Vec{}; });
    if (looks) {
      const Placement at = o.OnScreen();
      const Vec half = o.size_ / 2;
      for (const Vec corner : {half, half * -1, Vec{half.x, -half.y}, Vec{-half.x, half.y}}) {
        const Box point{space.Into(at.Of(corner)), {}};
        all = all ? all->Joined(point) : point;
      }
    }
    for (auto& child : o.children_) self(self, *child);
  };
  join(join, *this);
  return all.value_or(Box{});
}

}  // namespace engine
