#pragma once
#include <memory>
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

struct RowTemplates;  // what the layout holds inside the list

// Rows made from a template. What a row needs of its owner it finds above itself.
class List : public Widget {
 public:
  std::shared_ptr<const RowTemplates> templates;

  // `kind`: the template's name, where there are several.
  Object& AddRow(std::string name = "", std::string_view kind = "");
  template <class T>
  T& Row(std::string name = "", std::string_view kind = "") {
    T* row = AddRow(std::move(name), kind).template Get<T>();
    return row ? *row : Blank<T>();
  }
  void AddOneOfEach();  // of all templates
  void Clear();
};

}  // namespace engine
