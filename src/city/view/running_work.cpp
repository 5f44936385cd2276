#include "city/view/running_work.h"

#include <algorithm>

#include "engine/platform/clock.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

void RunningWork::Start() { Run("ShowEverySecond", ShowEverySecond()); }

Routine RunningWork::ShowEverySecond() {
  for (;;) {
    Show();
    co_await Wait(1);
  }
}

void RunningWork::Show() {
  constexpr size_t kMost = 3;
  std::vector<Work> all;
  for (const auto& source : sources) source(all);
  std::ranges::sort(all, {}, &Work::end);
  all.resize(std::min(all.size(), kMost));

  const auto& rows = work_list->object().children();
  if (rows.size() > all.size()) work_list->Clear();
  while (rows.size() < all.size()) work_list->AddRow();
  for (size_t i = 0; i < all.size(); i++) {
    Object& row = *rows[i];
    const auto left = static_cast<int32_t>(std::max<int64_t>(0, all[i].end - engine::UnixNow()));
    row.Child<Sprite>("work_icon")->SetArt(all[i].icon);
    row.Child<Label>("work_name")->SetText(all[i].name);
    row.Child<ProgressBar>("work_bar")->SetSilently(ShareDone(left, all[i].total));
    row.Child<Label>("work_time")->SetText(PelmCmn::GetFullTimeStrFromSec(left));
  }
}
