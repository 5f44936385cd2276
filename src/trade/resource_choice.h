// A button that names a resource and drops down a list to choose another one.
//
//   <use layout="Market/ResourceChoice" name="offering_obj"/>
//   offering_obj->on_select = [this] { Ask for offering_obj->type(); };
//   offering_obj->StartWith(RESOURCE_TYPE::ALL);
#pragma once
#include <functional>

#include "config/labels.h"
#include "shell/engine_names.h"

class ResourceChoice : public Component {
 public:
  void StartWith(uint32_t type);  // offers "All" only if started with it; calls no on_select
  uint32_t type() const { return type_; }
  std::function<void()> on_select;

  void Pop() { options_obj->Show(!options_obj->shown()); }
  void Select(Object* option);

  Field<Object> choice_btn, options_obj;
  Field<List> options;
  BOOST_DESCRIBE_CLASS(ResourceChoice, (), (Pop, Select, choice_btn, options_obj, options), (), ())

 private:
  void Take(uint32_t type);

  uint32_t type_ = RESOURCE_TYPE::ALL;
};
