#include "player/skills/skill_manager.h"

#include "army/soldier_manager.h"
#include "config/find.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

SkillUnit SkillManager::GetSkillInfo(uint32_t excel_id) const { return Find(MySkillMap, excel_id); }

void SkillManager::Start() { ReqSkill(); }

void SkillManager::ReqSkill() { Send(CTS_GAMECMD_GET_SKILL_T{}); }

void SkillManager::ReqSkillRst(Body body) {
  const auto [head, skills] = DataConvert::DecodeRows<STC_GAMECMD_GET_SKILL_T, SkillUnit>(body);
  if (head.nRst1 != 0) return;
  MySkillMap.clear();
  for (const SkillUnit& skill : skills) MySkillMap[skill.nExcelID1] = skill;
}

void SkillManager::OpenAddComWin() { OpenWindow<UseItemWin>().InitialComData(); }

void SkillManager::AddComWithItem(bool buy_use) { UpgradeSkill(kCommandSkill, buy_use); }

void SkillManager::UpgradeSkill(uint32_t excel_id, bool use_diamond) {
  Request(CTS_GAMECMD_UPGRADE_SKILL_T{.nExcelID3 = excel_id, .bUseDiamond4 = use_diamond});
}

void SkillManager::UpgradeSkillRst(Body body) {
  using Reply = STC_GAMECMD_UPGRADE_SKILL_T;
  const auto [reply, used] = DataConvert::DecodeRows<Reply, ItemUnit>(body);
  if (reply.nRst1 != Reply::RST_OK) {
    return ShowTip(reply.nRst1, {{Reply::RST_LACK_ITEM, MB_TEXT::LACK_ITEM},
                                 {Reply::RST_SKILL_TOP, MB_TEXT::SKILL_LEVEL_TOP},
                                 {Reply::RST_CHAR_LEVEL_LOW, MB_TEXT::SKILL_LEVEL_TOP}});
  }
  ItemsManager::instance().SubItemArray(used);
  if (reply.bUseDiamond4) PlayerInfoManager::instance().SubDiamonds(reply.nDiamond5);
  MySkillMap[reply.nExcelID2] = {reply.nExcelID2, reply.nLevel3};
  if (reply.nExcelID2 == kCommandSkill) {
    PromptWithTip(MB_TEXT::ADD_COM_OK);
  }
  SoldierManager::instance().UploadArmyShadow();
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuildeCloseWindow();
}

void SkillManager::ResetTech() { Request(CTS_GAMECMD_RESET_SKILL_T{}); }

void SkillManager::ResetTechRst(Body body) {
  using Reply = STC_GAMECMD_RESET_SKILL_T;
  const auto [reply, back] = DataConvert::DecodeRows<Reply, ItemUnit>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  ItemsManager::instance().AddItemArray(back);
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond2);
  ClearSkill();
  SoldierManager::instance().UploadArmyShadow();
}

void SkillManager::ClearSkill() {
  std::erase_if(MySkillMap, [](const auto& skill) { return skill.first != kCommandSkill; });
}
