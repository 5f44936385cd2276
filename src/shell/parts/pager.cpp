#include "shell/parts/pager.h"

#include <algorithm>

#include "shell/format/format.h"
#include "shell/parts/buttons.h"

bool Pager::Show(int32_t page, int32_t pages) {
  const int32_t before = shown_;
  pages_ = pages;
  page_ = shown_ = std::clamp(page, 0, pages - 1);
  page_label->SetText(std::to_string(shown_ + 1) + "/" + std::to_string(pages));
  EnableArrow(*previous_btn, shown_ > 0);
  EnableArrow(*next_btn, shown_ < pages - 1);
  return shown_ != before;
}

void Pager::Turn(int32_t page) {
  if (page < 0 || page >= pages_) return;
  page_ = page;
  if (on_turn) on_turn(page);
}

int32_t PagesOf(uint32_t rows, int32_t rows_on_page) {
  return PelmCmn::GetPageNum(static_cast<int32_t>(rows), rows_on_page);
}

void SentPage::Confirm(uint32_t total, int32_t rows_on_page) {
  asked_ = page_ = std::min<uint32_t>(asked_, PagesOf(total, rows_on_page) - 1);
}
