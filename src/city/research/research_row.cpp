#include "city/research/research_row.h"

#include "city/speed_up/work_row.h"
#include "config/tips.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"

std::string NameAndLevel(const std::string& name, uint32_t level) {
  return FormatText("{0} Lv{1}", name, level);
}

void ResearchRow::ShowAtRest(const Technology& technology, const std::string& why_locked,
                             bool ready) {
  tech_icon->SetArt(technology.icon);
  tech_status_bg->SetArt(ready ? PelmCmn::GetTransparentPic() : "tech_no");
  tech_name->SetText(NameAndLevel(technology.name, technology.level));
  tech_desc->SetText(why_locked.empty() ? technology.desc : "");
  unlock_label->SetText(why_locked);
  research_obj->Hide();
}

void ResearchRow::ShowOrdered(const Technology& technology, int32_t question,
                              std::function<bool()> runs, std::function<void()> cancel) {
  research = true;
  tech_icon->SetArt(technology.icon);
  tech_status_bg->SetArt(PelmCmn::GetTransparentPic());
  tech_name->SetText(PelmCmn::FormatTip(MB_TEXT::TECH_UPGRADE_DESC, technology.name,
                                        std::max(technology.level, 1u) - 1, technology.level));
  tech_desc->SetText(technology.desc);
  tech_arrow->Hide();
  research_obj->Show();
  OfferStop(*cancel_btn, question, std::move(runs), std::move(cancel));
}

void ResearchRow::Countdown(int64_t end, uint32_t total_time, uint64_t event_id,
                            uint32_t event_type) {
  CountWorkDown(*this, *research_time_slider, *research_time_label, end, total_time);
  EnableButton(*speed_up_btn, true, "button2");
  OfferSpeedUp(*speed_up_btn, end, total_time, event_id, event_type);
}
