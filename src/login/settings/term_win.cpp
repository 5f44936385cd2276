#include "login/settings/term_win.h"

#include "config/tables/tables.h"

void TermWin::Created() { content_label->SetText(CommonMB::tables.TermText); }
