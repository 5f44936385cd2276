// The troops of one march, collection or garrison, and what they are doing. Whoever requests them
// from the server first sets what they are; the reply opens the window:
//
//   MarchDetailWin::combat_type = combat_type_occupy;
//   OpenWindow<MarchDetailWin>().InitialData(army);
#pragma once
#include "march/formation/troop_cells.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

class MarchDetailWin : public Window {
 public:
  static constexpr const char* kPath = "March/MarchDetailWin";
  static inline uint32_t& combat_type = PerLogin<uint32_t>();
  static inline uint32_t& march_type = PerLogin<uint32_t>();    // outbound troops can be recalled
  static inline uint32_t& collect_rate = PerLogin<uint32_t>();  // per hour; crystals per minute
  static inline int32_t& collect_left_time = PerLogin<int32_t>();
  uint64_t now_event_id = 0;    // 0 if the troops are not on a march
  uint64_t now_collect_id = 0;  // 0 if the troops are not collecting

  void InitialData(const std::vector<ArmyDeploy>& army_array, const std::string& title = "Troops");
  void Refresh() override;  // closes when the troops have turned back or left
  void RecallTroops();

  Field<TroopCells> position_obj;
  Field<Object> status_obj, transport_icon, recall_btn;
  Field<Sprite> status_icon;
  Field<Label> march_status_label, collect_label, transport_label, recall_price_label;
  BOOST_DESCRIBE_CLASS(MarchDetailWin, (Window),
                       (RecallTroops, position_obj, status_obj, transport_icon, recall_btn,
                        status_icon, march_status_label, collect_label, transport_label,
                        recall_price_label),
                       (), ())

 private:
  uint32_t leg_ = 0;  // march_type when the window was filled
};
