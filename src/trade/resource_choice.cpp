#include "trade/resource_choice.h"

#include "shell/format/icons.h"

namespace {

void NameResource(Object& face, uint32_t type) {
  face.Child<Sprite>("res_icon")
      ->SetArt(type == RESOURCE_TYPE::ALL ? "i_crate" : PelmCmn::GetResIconName(type));
  face.Child<Label>("res_label")->SetText(PelmCmn::GetResName(type));
}

}  // namespace

void ResourceChoice::StartWith(uint32_t type) {
  options->Clear();
  const uint32_t first = type == RESOURCE_TYPE::ALL ? RESOURCE_TYPE::ALL : RESOURCE_TYPE::IRON;
  for (uint32_t each = first; each <= RESOURCE_TYPE::GOLD; ++each) {
    NameResource(options->AddRow(PelmCmn::GetResName(each)), each);
  }
  Take(type);
}

void ResourceChoice::Select(Object* option) {
  Take(PelmCmn::GetResType(option->name()));
  if (on_select) on_select();
}

void ResourceChoice::Take(uint32_t type) {
  type_ = type;
  options_obj->Hide();
  NameResource(*choice_btn, type);
}
