// Turns the pages of a long list.
//
//   <use layout="Parts/Pager" name="pager"/>
//   pager->on_turn = [this](int32_t page) { Ask for it, or show it; };
//   pager->SetPages(PelmCmn::GetPageNum(total, 10));
#pragma once
#include <cstdint>
#include <functional>

#include "shell/engine_names.h"

class Pager : public Component {
 public:
  void SetPages(int32_t pages);  // keeps the page if it can
  void SetPage(int32_t page);    // from 0. Tells nobody
  int32_t page() const { return page_; }
  std::function<void(int32_t page)> on_turn;  // the player's turns

  void Previous() { Turn(page_ - 1); }
  void Next() { Turn(page_ + 1); }

  Field<Label> page_label;
  Field<Button> previous_btn, next_btn;
  BOOST_DESCRIBE_CLASS(Pager, (), (Previous, Next, page_label, previous_btn, next_btn), (), ())

 private:
  void Turn(int32_t page);

  int32_t page_ = 0, pages_ = 1;
};
