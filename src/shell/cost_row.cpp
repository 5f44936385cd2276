#include "shell/cost_row.h"

#include "config/count_text.h"

bool CostRow::Show(uint32_t now, uint32_t need) {
  return Fill(now >= need, PelmCmn::GetNumStr(now), PelmCmn::GetNumStr(need));
}

bool CostRow::ShowLevel(uint32_t now, uint32_t need) {
  return Fill(now >= need, "Lv" + std::to_string(now), "Lv" + std::to_string(need));
}

bool CostRow::Fill(bool enough, const std::string& now, const std::string& need) {
  now_label->SetText(now);
  now_label->SetColor(enough ? "cream" : "red");
  need_label->SetText(need);
  accord_icon->SetArt(enough ? "ok_icon" : "nook_icon");
  return enough;
}
