// One line of what something takes: needed, owned, and a mark that says whether it is enough.
#pragma once
#include <string>

#include "shell/engine_names.h"

class CostRow : public Component {
 public:
  void SetKind(const std::string& icon, const std::string& name);
  bool Show(uint32_t now, uint32_t need);  // two amounts; returns whether `now` is enough
  bool ShowLevel(uint32_t now, uint32_t need);
  bool ShowWhole(uint32_t now, uint32_t need);  // Show() in full: 12345, not 12.3K
  // What `count` pieces cost at `each`; `whole`: in full. Red if there isn't enough for one more.
  void ShowCount(uint32_t now, uint32_t each, uint32_t count, bool whole = false);

  Field<Label> now_label, need_label;
  Field<Sprite> accord_icon;
  BOOST_DESCRIBE_CLASS(CostRow, (), (now_label, need_label, accord_icon), (), ())

 private:
  bool Fill(uint64_t now, uint64_t need, std::string (*text)(uint64_t));
};
