#include "city/research/research_panel.h"

#include "config/tips.h"
#include "shell/windows/question.h"

void ResearchPanel::Created() {
  iron_row->SetKind("i_iron", "Iron");
  oil_row->SetKind("i_oil", "Oil");
  silicon_row->SetKind("i_silicon", "Silicon");
  gold_row->SetKind("i_gold", "Gold");
}

void ResearchPanel::Appear(bool at_top) {
  terms_obj->Show(!at_top);
  top_level_obj->Show(at_top);
  if (at_top) develop_point_obj->Hide();
  object().Show();
  if (auto* const opening = object().Get<Tween>()) opening->PlayForward();
}

void ResearchPanel::Hide() {
  if (auto* const opening = object().Get<Tween>()) opening->Reset();
  object().Hide();
}

void ResearchPanel::AskToFinishNow(uint32_t diamonds, std::function<void()> buy) {
  PopConfirmWin::instance().AskToPay(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_INSTANT_RESEARCH),
                                     diamonds, std::move(buy));
}
