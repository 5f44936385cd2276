#include "shell/shell.h"

#include "engine/scene/register.h"
#include "shell/parts/badge.h"
#include "shell/parts/cost_row.h"
#include "shell/parts/count_chooser.h"
#include "shell/parts/guide_arrow.h"
#include "shell/parts/pager.h"
#include "shell/parts/paging_panel.h"
#include "shell/parts/rewards.h"
#include "shell/scene/remind_manager.h"
#include "shell/scene/scene_manager.h"
#include "shell/scene/session.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/app_dialogs.h"
#include "shell/windows/banners.h"
#include "shell/windows/depth.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/message_text.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"
#include "shell/windows/tip_dialog.h"

void RegisterShell() {
  using engine::Register;
  Register<TcpManager>("TcpManager");
  Register<LoadingManager>("LoadingManager");
  Register<SceneManager>("SceneManager");
  Register<SoundManager>("SoundManager");
  Register<Shade>("Shade");
  Register<MessageText>("MessageText");
  Register<Badge>("Badge");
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

  SetNetHooks();
  engine::on_scene_replaced = [](auto&) { CommonData::ClearDepths(); };
}
