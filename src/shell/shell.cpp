#include "shell/shell.h"

#include "engine/register.h"
#include "shell/app_dialogs.h"
#include "shell/banners.h"
#include "shell/cost_row.h"
#include "shell/count_chooser.h"
#include "shell/depth.h"
#include "shell/guide_arrow.h"
#include "shell/loading_manager.h"
#include "shell/message_text.h"
#include "shell/notices.h"
#include "shell/pager.h"
#include "shell/paging_panel.h"
#include "shell/question.h"
#include "shell/remind_manager.h"
#include "shell/rewards.h"
#include "shell/scene_manager.h"
#include "shell/screen_class.h"
#include "shell/session.h"
#include "shell/shortcuts.h"
#include "shell/sound_manager.h"
#include "shell/tip_dialog.h"

void RegisterShell() {
  using engine::Register;
  Register<TcpManager>("TcpManager");
  Register<LoadingManager>("LoadingManager");
  Register<SceneManager>("SceneManager");
  Register<SoundManager>("SoundManager");
  Register<Shade>("Shade");
  Register<MessageText>("MessageText");
  Register<CostRow>("CostRow");
  Register<CountChooser>("CountChooser");
  Register<Pager>("Pager");
  Register<RewardItem>("RewardItem");
  Register<PopWarnWin>("PopWarnWin");
  Register<PromptWin>("PromptWin");
  Register<PopConfirmWin>("PopConfirmWin");
  Register<QuitWin>("QuitWin");
  Register<NetErrWin>("NetErrWin");
  Register<LevelUpWin>("LevelUpWin");
  Register<YouWonWin>("YouWonWin");
  Register<YouLostWin>("YouLostWin");
  Register<LackVipWin>("LackVipWin");
  Register<PopLackDiamondWin>("PopLackDiamondWin");
  Register<PopTipDialog>("PopTipDialog");
  Register<RemindManager>("RemindManager");
  Register<SelectHeroTipArrow>("SelectHeroTipArrow");
  Register<MyCheckboxControlledObject>("MyCheckboxControlledObject");
  Register<PagingSurface>("PagingSurface");
  Register<PagingStorage>("PagingStorage");
  Register<PagingDraggablePanel>("PagingDraggablePanel");

  ServeNetwork();
  PelmCmn::FitCanvas();
  engine::on_scene_replaced = [](auto&) { CommonData::ClearDepths(); };
}
