// A new player's nine tasks, and the arrow that leads through them. Code that opens a window or
// handles a result belonging to one of them reports it in one line:
//
//   NewbieQuestManager::GuideUprageCastle();        // points, if the player is at that task
//   NewbieQuestManager::WhetherCompleteNowQuest();  // after what may complete a task
#pragma once
#include <string_view>

#include "net/bytes.h"
#include "protocol/enums.h"
#include "shell/login_state.h"

struct NewBieQuestInfo;

class NewbieQuestManager {
 public:
  static inline bool& finish_newbie = PerLogin<bool>();  // all tasks are done

  static const NewBieQuestInfo* CurrentQuest();  // null after the last one
  static bool CheckFinishQuest(int32_t id);
  static uint32_t GetLocateType(int32_t id);  // the task's start, for the views' LocatePosition
  static bool IsCurrentDone();                // the current task; its reward can be claimed
  static void WhetherCompleteNowQuest();      // if the current task is done, opens its window
  static bool IsTrainSoldier();               // the player is at the first task

  static void ClaimReward();
  static void ClaimRewardRst(Body body);

  // Tasks that leave no other trace are recorded in the settings under these keys, by account.
  static constexpr std::string_view train_soldier_key = "{0}:TRAINSOLDIER";
  static constexpr std::string_view attack_victorpath_key = "{0}:ATTACKVICTORPATH";
  static constexpr std::string_view use_ore_item = "{0}:USEOREITEM";
  static void FinishNewbieQuest(std::string_view key);
  static bool WhetherFinishNewbieQuest(std::string_view key);
  static void IronBoostRuns();  // the boost item was used, even if the reply was lost
  static void Remember(std::string_view key);  // records `key` even if all tasks are done

  // ---- takes the arrow away
  static void HidePromptArrow(uint32_t building_sort);  // when that building's window opens
  static void HideUIPromptArrow();  // when a window closes or turns to another page

  // ---- points it at the next step of a task that is open, or at the way out of one that is done
  static void GuideTrainSoldierTab() { Open(1, BuildingSort::TRAIN_SOLDIER_TAB); }
  static void GuideSelectSoldier() { Open(1, BuildingSort::SELECT_SOLDIER_TRAIN); }
  static void GuideTrainSoldierBtn() { Open(1, BuildingSort::TRAIN_SOLDIER_BTN); }
  static void GuideCloseBarrack() { Done(1, BuildingSort::TRAIN_QUIT_BARRACK); }
  static void GuideVPSelectStage() { Open(2, BuildingSort::ENTER_VP_STAGE); }
  static void GuideVPSelectLevel() { Open(2, BuildingSort::ENTER_VP_LEVEL); }
  static void GuideMarchMaxForce() { Open(2, BuildingSort::MARCH_MAX_FORCE); }
  static void GuideMarchStart() { Open(2, BuildingSort::MARCH_START); }
  static void GuideCloseLogWin() { Done(2, BuildingSort::CLOSE_VP_LOG_WIN); }
  static void GuideCloseVPWin() { Done(2, BuildingSort::CLOSE_VP_STAGE_WIN); }
  static void GuideCloseVPScene() { Done(2, BuildingSort::CLOSE_VP_STAGE_SCENE); }
  static void GuideBuildMintPanel() { Open(3, BuildingSort::BUILD_MINT_PANEL); }
  static void GuideBuildMintBtn() { Open(3, BuildingSort::BUILD_MINT_BTN); }
  static void GuideUprageCastle() { Open(4, BuildingSort::UPGRADE_CASTLE_BTN); }
  static void GuideCloseCastle() { Done(4, BuildingSort::CLOSE_KING_INFO_WIN); }
  static void GuideLocateFarm();
  static void GuideBuildFarmPanel() { Open(5, BuildingSort::BUILD_STEEL_PANEL); }
  static void GuideBuildSteelBtn() { Open(5, BuildingSort::BUILD_STEEL_BTN); }
  static void GuideCharSelectEquip() { Open(6, BuildingSort::CHAR_SELECT_EQUIP); }
  static void GuideCharEquipBtn() { Open(6, BuildingSort::CHAR_EQUIP_BTN); }
  static void GuideSkillTab() { Open(7, BuildingSort::CHAR_SKILL_TAB); }
  static void GuideSkillBtn() { Open(7, BuildingSort::CHAR_SKILL_BTN); }
  static void GuideTechTab() { Open(8, BuildingSort::TECH_TAB); }
  static void GuideSelectTech() { Open(8, BuildingSort::SELECT_TECH); }
  static void GuideTechBtn() { Open(8, BuildingSort::TECH_BTN); }
  static void GuideSelectOre() { Open(9, BuildingSort::ORE_ITEM_SELECT); }
  static void GuideUseOreItem() { Open(9, BuildingSort::ORE_ITEM_USE); }
  static void GuideCloseStatusWin() { Done(9, BuildingSort::CLOSE_VP_LOG_WIN); }
  static void GuildeCloseWindow();  // the open window's close button

 private:
  static bool AtQuest(int32_t id, bool done);
  static void Open(int32_t id, uint32_t target);
  static void Done(int32_t id, uint32_t target);
};
