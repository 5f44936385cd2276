// Gives a bookmark its name and its type: OpenWindow<CollectPosWin>().InitialData(x, y, "Iron").
#pragma once
#include "protocol/world.h"
#include "shell/windows/window.h"

inline namespace CMNCMD {
enum class CollectType { SAVE = 1, MODIFY = 2 };
}

class CollectPosWin : public Window {
 public:
  static constexpr const char* kPath = "Favorite/CollectPosWin";
  void InitialData(uint32_t PosX, uint32_t PosY, const std::string& name);
  void InitialModifyData(const PositionMark& mark_data);
  void CollectPos();

  Field<Label> pos_label;
  Field<TextField> name_input;
  Field<Tab> res_tab, friend_tab, enemy_tab;
  BOOST_DESCRIBE_CLASS(CollectPosWin, (Window),
                       (CollectPos, pos_label, name_input, res_tab, friend_tab, enemy_tab), (), ())

 private:
  CollectType now_collect_type = CollectType::SAVE;
  uint32_t pos_x = 0, pos_y = 0;
};

// The PositionMark::mark_type of the selected tab; 0 if it is none of these.
uint32_t ChosenMarkType(const Tab& res_tab, const Tab& friend_tab, const Tab& enemy_tab);
