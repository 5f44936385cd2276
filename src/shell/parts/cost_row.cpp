#include "shell/parts/cost_row.h"

#include "config/count_text.h"
#include "shell/format/icons.h"

void CostRow::SetKind(const std::string& icon, const std::string& name) {
  object().Child<Sprite>("cost_icon")->SetArt(icon);
  object().Child<Label>("cost_name")->SetText(name);
}

bool CostRow::Show(uint32_t now, uint32_t need) { return Fill(now, need, PelmCmn::GetNumStr); }

bool CostRow::ShowWhole(uint32_t now, uint32_t need) { return Fill(now, need, std::to_string); }

bool CostRow::ShowLevel(uint32_t now, uint32_t need) {
  return Fill(now, need, [](uint64_t level) { return "Lv" + std::to_string(level); });
}

void CostRow::ShowCount(uint32_t now, uint32_t each, uint32_t count, bool whole) {
  const uint64_t need = uint64_t{each} * count;
  whole ? Fill(now, need, std::to_string) : Fill(now, need, PelmCmn::GetNumStr);
  if (now < need + each) now_label->SetColor("red");
}

bool CostRow::Fill(uint64_t now, uint64_t need, std::string (*text)(uint64_t)) {
  const bool enough = now >= need;
  now_label->SetText(text(now));
  now_label->SetColor(enough ? "cream" : "red");
  need_label->SetText(text(need));
  PelmCmn::ShowIsOkIcon(*accord_icon, enough);
  accord_icon->object().Show(need != 0);  // no mark if nothing is needed
  return enough;
}
