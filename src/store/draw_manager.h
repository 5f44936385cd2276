// The two lotteries: which nine prizes each has, and what a draw brings and costs.
#pragma once
#include <array>

#include "net/bytes.h"
#include "protocol/lottery.h"
#include "shell/manager.h"

class DrawManager : public Manager<DrawManager> {
 public:
  static constexpr size_t box_num = 9;
  using Pool = std::array<LotteryUnit, box_num>;
  Pool free_lottery_array{}, spend_lottery_array{};

  void GetDrawLottery(uint32_t draw_type);
  void GetDrawLotteryRst(Body body);
  void ReqDraw(uint32_t draw_type);
  void DrawRst(Body body);  // books prize and price, even if the window has been closed

  BOOST_DESCRIBE_CLASS(DrawManager, (), (), (), ())
};
