// Turns the pages of a long list; they count from 0.
//
//   <use layout="Parts/Pager" name="pager"/>
//   pager->on_turn = [this](int32_t page) { draws it, or asks the server for it };
//   if (pager->Show(page, PagesOf(total))) list_panel->ToStart();  // where its rows are drawn
//   pager->ToStart(), list_panel->ToStart();  // when another list is chosen, as by a tab
//
// The page number below a list is that of the rows it shows, so it changes only when they do. For a
// list that the client holds, give Show() the page(); for one that the server sends page by page,
// the SentPage of its manager.
#pragma once
#include <cstdint>
#include <functional>

#include "shell/engine_names.h"

class Pager : public Component {
 public:
  void Created() override { Show(0, 1); }
  // Shows that page, or the last one if it is too high. Returns whether the page has changed.
  bool Show(int32_t page, int32_t pages);
  int32_t page() const { return page_; }  // the page shown, or asked for and not here yet
  void ToStart() { page_ = 0; }           // before another list is shown
  std::function<void(int32_t page)> on_turn;

  void PrevPage() { Turn(shown_ - 1); }
  void NextPage() { Turn(shown_ + 1); }

  Field<Label> page_label;
  Field<Button> previous_btn, next_btn;
  BOOST_DESCRIBE_CLASS(Pager, (), (NextPage, PrevPage, page_label, previous_btn, next_btn), (), ())

 private:
  void Turn(int32_t page);

  int32_t page_ = 0, shown_ = 0, pages_ = 1;
};

int32_t PagesOf(uint32_t rows, int32_t rows_on_page = 10);  // at least 1

// For a list that the server sends page by page: the page that its manager holds. Replies don't say
// which page they bring. It is the one asked for last, or the list's last page if that is lower.
//
//   Ask(CTS_GAMECMD_GET_FRIEND_LIST_T{.nPage3 = friend_page.Ask(page), ...});
//   friend_page.Confirm(friend_total_num);  // with the rows; a refusal leaves both as they were
class SentPage {
 public:
  uint32_t Ask(uint32_t page) { return asked_ = page; }
  void Confirm(uint32_t total, int32_t rows_on_page = 10);
  operator int32_t() const { return static_cast<int32_t>(page_); }

 private:
  uint32_t asked_ = 0, page_ = 0;
};
