// All build queues are busy: the player can buy another one, or have the building finished at once.
#pragma once
#include "shell/windows/window.h"

class LackBuildQueueWin : public Window {
 public:
  static constexpr const char* kPath = "PopWindow/LackBuildQueueWin";
  void InitialData(uint32_t excel_id, uint32_t level, uint32_t auto_id);
  void Refresh() override;  // closes when a queue is free
  void BuyBuildQueue();
  void InstantBuild();

  Field<Button> buy_btn;
  Field<Label> pop_text, buy_queue_price, instant_build_price;
  BOOST_DESCRIBE_CLASS(LackBuildQueueWin, (Window),
                       (BuyBuildQueue, InstantBuild, buy_btn, pop_text, buy_queue_price,
                        instant_build_price),
                       (), ())

 private:
  uint32_t now_excel_id = 0, now_auto_id = 0;
};
