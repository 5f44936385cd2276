#include "march/siege/pop_siege_warn_win.h"

#include "march/siege/besieged_warn_win.h"

void PopSiegeWarnWin::OpenWindow(const std::string& str) {
  OpenPopUp<PopSiegeWarnWin>().RevealPanel(str);
}

void PopSiegeWarnWin::RevealPanel(const std::string& content) {
  content_text->SetText(content);
  Appear();
}

void PopSiegeWarnWin::CounterSiege() {
  BesiegedWarnWin::OpenWindow();
  DismissPanel();
  Dismiss<AssistWarnWin>();
}
