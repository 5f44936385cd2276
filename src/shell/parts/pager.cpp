#include "shell/parts/pager.h"

#include <algorithm>

#include "shell/parts/buttons.h"

void Pager::SetPages(int32_t pages) {
  pages_ = std::max(pages, 1);
  SetPage(page_);
}

void Pager::SetPage(int32_t page) {
  page_ = std::clamp(page, 0, pages_ - 1);
  page_label->SetText(std::to_string(page_ + 1) + "/" + std::to_string(pages_));
  EnableArrow(*previous_btn, page_ > 0);
  EnableArrow(*next_btn, page_ < pages_ - 1);
}

void Pager::Turn(int32_t page) {
  const int32_t before = page_;
  SetPage(page);
  if (page_ != before && on_turn) on_turn(page_);
}
