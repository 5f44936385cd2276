#include "city/view/running_work.h"

#include <algorithm>

#include "engine/platform/clock.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

static constexpr size_t kMaxWorksShown = 3;

void RunningWork::Start() { Run("ShowEverySecond", ShowEverySecond()); }

Routine RunningWork::ShowEverySecond() {
  for (;;) {
    Show();
    co_await Wait(engine::ToNextSecond());
  }
}

// Shows in the same frame what a message has begun or ended, as windows do.
void RunningWork::LateUpdate() {
  if (std::exchange(messages_shown_, GameLogicMsg::messages) != GameLogicMsg::messages) Show();
}

void RunningWork::ShowNext() {
  first_ += kMaxWorksShown;
  Show();
}

void RunningWork::Show() {
  std::vector<Work> all;
  for (const auto& source : sources) source(all);
  std::ranges::stable_sort(all, {}, &Work::end);
  if (first_ >= all.size() || all.size() <= kMaxWorksShown) first_ = 0;
  more_work->Show(all.size() > kMaxWorksShown);
  if (all.size() > kMaxWorksShown) {
    more_work_label->SetText("+" + std::to_string(all.size() - kMaxWorksShown) + " more");
    std::ranges::rotate(all, all.begin() + static_cast<ptrdiff_t>(first_));
    all.resize(kMaxWorksShown);
  }

  const auto& rows = work_list->object().children();
  if (rows.size() > all.size()) work_list->Clear();
  while (rows.size() < all.size()) work_list->AddRow();
  for (size_t i = 0; i < all.size(); i++) {
    Object& row = *rows[i];
    const auto left = static_cast<int32_t>(std::max<int64_t>(0, all[i].end - engine::UnixNow()));
    row.Get<Button>()->on_click = all[i].open;
    row.Child<Sprite>("work_icon")->SetArt(all[i].icon);
    row.Child<Label>("work_name")->SetText(all[i].name);
    row.Child<ProgressBar>("work_bar")->SetSilently(ElapsedFraction(left, all[i].total));
    row.Child<Label>("work_time")->SetText(PelmCmn::GetFullTimeStrFromSec(left));
  }
}
