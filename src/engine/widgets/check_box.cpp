#include "engine/widgets/check_box.h"

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

namespace engine {

void CheckBox::Created() { ShowState(); }

void CheckBox::ShowState() {
  if (auto* sprite = object().Below<Sprite>()) sprite->SetArt(on_ ? art_on : art_off);
  if (page.empty()) return;
  // The page is next to the tabs or further out; the nearest one of that name is meant.
  for (Object* o = object().parent(); o; o = o->parent())
    if (Object* found = o->FindChild(page)) return found->Show(on_);
}

void CheckBox::SetSilently(bool on) {
  if (!Take(on_, on)) return;
  if (on && in_group && object().parent())
    for (auto& child : object().parent()->children())
      if (auto* other = child->Get<CheckBox>(); other && other != this && other->in_group)
        other->SetSilently(false);
  ShowState();
}

void CheckBox::Set(bool on) {
  if (on == on_ || !alive()) return;
  SetSilently(on);
  if (in_group && !on) return;
  const Ref<CheckBox> self = this;
  object().CallAbove(change, on);
  if (!self || !object().parent()) return;
  auto* tabs = object().parent()->Get<Tabs>();
  if (tabs && !tabs->change.empty()) object().CallAbove(tabs->change, tabs->selected());
}

void CheckBox::Tap() {
  const Ref<CheckBox> self = this;
  if (!keeps_state) Set(in_group || !on_);
  if (self) object().CallAbove(tap, &object());
}

void Tab::ShowState() {
  CheckBox::ShowState();
  if (auto* label = object().Below<Label>()) {
    label->SetColor(on() ? "cream" : "pale");
    label->drop = on() ? .5f : 1.5f;
  }
}

int Tabs::selected() const {
  int index = 0;
  for (auto& child : object().children()) {
    auto* box = child->Get<CheckBox>();
    if (box && box->on()) return index;
    if (box) index++;
  }
  return -1;
}

static CheckBox* BoxAt(const Object& tabs, int index) {
  for (auto& child : tabs.children())
    if (auto* box = child->Get<CheckBox>(); box && index-- == 0) return box;
  return nullptr;
}

void Tabs::Select(int index) {
  if (auto* box = BoxAt(object(), index)) box->Set(true);
}

void Tabs::SelectSilently(int index) {
  if (auto* box = BoxAt(object(), index)) box->SetSilently(true);
}

}  // namespace engine
