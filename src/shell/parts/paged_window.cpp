#include "shell/parts/paged_window.h"

#include <algorithm>
#include <utility>

#include "shell/format/format.h"

int32_t PagedWindow::GetPageNum(int32_t num) { return PelmCmn::GetPageNum(num, item_num_max); }

// The pager only shows: its number changes when the page has come.
void PagedWindow::Created() {
  pager->previous_btn->click = "PrevPage";
  pager->next_btn->click = "NextPage";
  pager->SetPages(1);
}

void PagedWindow::NextPage() {
  if (now_page_num < Pages()) TurnTo(now_page_num + 1);
}

void PagedWindow::PrevPage() {
  if (now_page_num > 1) TurnTo(now_page_num - 1);
}

void PagedWindow::TurnTo(int32_t page) {
  now_page_num = page;
  reset = true;
  AskForPage();
}

void PagedWindow::LeaveEmptiedPage() {
  if (now_page_num > 1 && TotalRows() - int64_t{item_num_max} * WirePage() == 1) now_page_num--;
}

void PagedWindow::ShowPage(Scroll& list) {
  now_page_num = std::min(now_page_num, Pages());
  pager->SetPages(Pages());
  pager->SetPage(now_page_num - 1);
  if (std::exchange(reset, false)) list.ToStart();
}
