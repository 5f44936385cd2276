#include "shell/parts/cost_row.h"

#include "config/count_text.h"
#include "shell/format/icons.h"

void CostRow::SetKind(const std::string& icon, const std::string& name) {
  object().Child<Sprite>("cost_icon")->SetArt(icon);
  object().Child<Label>("cost_name")->SetText(name);
}

bool CostRow::Show(uint32_t now, uint32_t need) {
  return Fill(now >= need, PelmCmn::GetNumStr(now), PelmCmn::GetNumStr(need));
}

bool CostRow::ShowLevel(uint32_t now, uint32_t need) {
  return Fill(now >= need, "Lv" + std::to_string(now), "Lv" + std::to_string(need));
}

void CostRow::ShowCount(uint32_t now, uint32_t each, uint32_t count) {
  const uint64_t need = uint64_t{each} * count;
  Fill(now >= need, PelmCmn::GetNumStr(now), PelmCmn::GetNumStr(need));
  if (now < need + each) now_label->SetColor("red");
}

bool CostRow::Fill(bool enough, const std::string& now, const std::string& need) {
  now_label->SetText(now);
  now_label->SetColor(enough ? "cream" : "red");
  need_label->SetText(need);
  PelmCmn::ShowIsOkIcon(*accord_icon, enough);
  return enough;
}
