#include "quests/guide_quest_bar.h"

void GuideQuestBar::ShowBar(const std::string& text) {
  InitialText(text);
  object().Show();
}

void GuideQuestBar::HideBar() { object().Hide(); }

void GuideQuestBar::InitialText(const std::string& text) {
  content_label->SetText(text);
  content_panel->ToStart();
}

Routine GuideQuestBar::Scroll() {
  while (object().shown()) {
    Vec3 at = content_label->object().position();
    if (--at.x < end_pos) at.x = begin_pos;
    content_label->object().SetPosition(at);
    co_await Wait(.5);
  }
}
