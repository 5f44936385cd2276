// A window whose list the server sends ten rows at a time. Its layout holds
//   <use layout="Parts/Pager" name="pager"/>
// and its class says how many rows there are in all, and how a page is asked for. When the page has
// come, it fills its rows and calls ShowPage().
#pragma once
#include <cstdint>

#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class PagedWindow : public Window {
 public:
  static constexpr int32_t item_num_max = 10;
  static int32_t GetPageNum(int32_t num);

  void Created() override;
  void AskAgain() override { AskForPage(); }
  void NextPage();
  void PrevPage();
  // A row was taken away and is still counted: if it was alone on the last page, one page back.
  void LeaveEmptiedPage();

  int32_t now_page_num = 1;  // from 1
  Field<Pager> pager;
  BOOST_DESCRIBE_CLASS(PagedWindow, (Window), (NextPage, PrevPage, pager), (), ())

 protected:
  virtual uint32_t TotalRows() const = 0;
  virtual void AskForPage() = 0;
  uint32_t WirePage() const { return static_cast<uint32_t>(now_page_num - 1); }
  // A page number beyond the last is lowered; nothing is asked for that.
  void ShowPage(Scroll& list);

  bool reset = true;  // the next page is shown from its start

 private:
  int32_t Pages() const { return GetPageNum(static_cast<int32_t>(TotalRows())); }
  void TurnTo(int32_t page);
};
