#pragma once
#include <memory>
#include <string>

#include "engine/widgets/widget.h"

namespace engine {

struct RowTemplates;  // what the layout holds inside the list

// Rows made from a template. A row finds its owner with Above() if it needs something from it.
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
  void AddOneOfEach();  // one row from each template
  void Clear();
};

}  // namespace engine
