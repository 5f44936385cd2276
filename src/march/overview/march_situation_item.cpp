#include "march/overview/march_situation_item.h"

#include <cmath>

#include "config/labels.h"
#include "config/numbers.h"
#include "config/switches.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "march/defense/defense_manager.h"
#include "march/overview/march_detail_win.h"
#include "march/siege/siege_detail_win.h"
#include "net/text.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/buttons.h"
#include "shell/parts/countdown.h"
#include "shell/windows/question.h"

namespace {

std::string NameAndPlace(const Text<32>& name, uint32_t x, uint32_t y) {
  return FormatText("{0} ({1},{2})", Written(name), x, y);
}

void ShowMarchDetail(const AttackMarchStatus& march) {
  const uint32_t type = march.nCombatType2;
  const bool has_own_title = type == combat_type_occupy || type == combat_type_assist_defender ||
                             type == combat_type_rescue;
  MarchDetailWin::march_type = march.nMarchType3;
  MarchDetailWin::combat_type = has_own_title ? type : combat_type_pvp;
  MarchManager::instance().ReqMarchArmyInfo(march.nEventID1);
}

void ShowCollectDetail(const Collection& collect) {
  const bool hourly = collect.nCombatType11 == combat_type_worldres;
  MarchDetailWin::combat_type = collect.nCombatType11;
  MarchDetailWin::collect_rate = ToInteger<uint32_t>(collect.fProduction8 * (hourly ? 3600.f : 1));
  MarchDetailWin::collect_left_time =
      ToInteger<int32_t>(static_cast<double>(collect.end - engine::UnixNow()));
  MarchManager::instance().ReqCollectArmyInfo(collect.nPosX4, collect.nPosY5,
                                              collect.nCombatType11);
}

void RecallTroops(const Collection& collect) {
  MarchManager& marches = MarchManager::instance();
  collect.nCombatType11 == combat_type_diamond_ore
      ? marches.RecallCrystalCollectArmy(collect.nPosX4, collect.nPosY5)
      : marches.RecallCollectArmy(collect.nPosX4, collect.nPosY5);
}

void ShowAssistDetail(const SentAssistDefender& assist) {
  MarchDetailWin::march_type = 0;
  MarchDetailWin::combat_type = combat_type_assist_defender;
  MarchManager::instance().ReqAssistArmyInfo(assist.nAccountID1, assist.nID2);
}

void RecallAssistTroops(const SentAssistDefender& assist) {
  MarchManager::instance().RecallAssistArmy(assist.nAccountID1, assist.nID2);
}

void ShowSiegeDetail(const Running<SelfOccupy>& siege) {
  MarchDetailWin::march_type = 0;
  SiegeDetailWin::siege_data = siege;
  MarchManager::instance().ReqSiegeArmyInfo(siege.nCharID1, true);
}

void RecallSiegeTroops(uint64_t char_id) {
  const int32_t price = PelmCmn::GetCmnDefNum(CMN_DEF::RECALL_TROOPS_GEM);
  PopConfirmWin::instance().AskToPay(
      PelmCmn::FormatTip(MB_TEXT::SURE_ALLIANCE_CRYSTAL_RECALL, price), price,
      [char_id] { MarchManager::instance().RecallSiegeArmy(char_id); });
}

// What `rate` per second has yielded so far, with `left` of `total` seconds to go.
float Yield(float rate, uint32_t total, int32_t left) {
  return static_cast<float>(int64_t{total} - left) * rate;
}

}  // namespace

std::string MarchIcon(const AttackMarchStatus& march) {
  if (march.nMarchType3 == march_type_back || march.nMarchType3 == march_type_back_no_combat) {
    return "march_return";
  }
  switch (march.nMarchType3 == march_type_advance ? march.nCombatType2 : 0) {
    case combat_type_assist_defender:
    case combat_type_rescue:
      return "march_assist";
    case combat_type_occupy:
      return "march_siege";
  }
  return "march_go";
}

std::string MarchTarget(const AttackMarchStatus& march) {
  switch (march.nCombatType2) {
    case combat_type_pvp:
    case combat_type_occupy:
    case combat_type_cup_war:
    case combat_type_diamond_ore:
    case combat_type_assist_defender:
    case combat_type_rescue:
    case combat_type_world_boss:
    case combat_type_call_boss:
      return NameAndPlace(march.szName9, march.nPosX6, march.nPosY7);
    case combat_type_worldres: {
      std::vector<uint32_t> site = StarredNumbers(DataConvert::BytesToStr(march.szName9));
      if (site.size() != 2) site = {0, 0};
      return PelmCmn::FormatTip(MB_TEXT::MARCH_TARGET, PelmCmn::GetWorldResName(site[0]), site[1],
                                march.nPosX6, march.nPosY7);
    }
  }
  return "";
}

void MarchSituationItem::InitialMarchData(const Running<AttackMarchStatus>& march_data) {
  ShowTarget(MarchIcon(march_data), MarchTarget(march_data));
  SetButtons([march_data] { ShowMarchDetail(march_data); }, MB_TEXT::SPEED_UP,
             [march_data] { MarchManager::instance().SpeedUp(march_data); });

  const int32_t tip =
      march_data.nMarchType3 == march_type_advance ? MB_TEXT::MARCH_GO : MB_TEXT::MARCH_RETURN;
  const auto show = [this, tip, total = march_data.nTotalTime5](int32_t left) {
    progress_label->SetText(PelmCmn::FormatTip(tip, PelmCmn::GetFullTimeStrFromSec(left)));
    progress_slider->SetSilently(ElapsedFraction(left, total));
  };
  StartCountdown(*this, march_data.end, show, [this] {
    progress_label->SetText("");
    progress_slider->SetSilently(1);
  });
}

void MarchSituationItem::InitialCollectData(const Collection& collect_data) {
  const Collection& collect = collect_data;
  SetButtons([collect] { ShowCollectDetail(collect); }, MB_TEXT::RECALL_MARCH,
             [collect] { RecallTroops(collect); });
  const auto target = [&collect](const std::string& name) {
    return PelmCmn::FormatTip(MB_TEXT::MARCH_TARGET, name, collect.nLevel3, collect.nPosX4,
                              collect.nPosY5);
  };
  if (collect.nCombatType11 == combat_type_worldres) {
    ShowTarget("march_collect", target(PelmCmn::GetWorldResName(collect.nType2)));
    CountLoad(collect.end, MB_TEXT::MARCH_COLLECT, collect.nLoad10, [collect](int32_t left) {
      const uint32_t since =
          ToInteger<uint32_t>(Yield(collect.fProduction8, collect.nTotalTime7, left));
      return static_cast<double>(collect.nLootResNum9) + since;
    });
  } else if (collect.nCombatType11 == combat_type_diamond_ore) {
    ShowTarget("collect_crystal", target(PelmCmn::FormatTip(MB_TEXT::CRYSTAL_MINE)));
    CountLoad(collect.end, MB_TEXT::MARCH_MINING, collect.nLoad10, [collect](int32_t) {
      const auto minutes = static_cast<double>((engine::UnixNow() - collect.anchor) / 60);
      return collect.nLootResNum9 + std::floor(collect.fProduction8) * minutes;
    });
  }
}

void MarchSituationItem::InitialSiegeData(const Running<SelfOccupy>& siege_data) {
  const Running<SelfOccupy>& siege = siege_data;
  ShowTarget("march_siege", NameAndPlace(siege.szName3, siege.nPosX4, siege.nPosY5));
  SetButtons([siege] { ShowSiegeDetail(siege); }, MB_TEXT::RECALL_MARCH,
             [city = siege.nCharID1] { RecallSiegeTroops(city); });

  const float speed = SiegeDetailWin::Rate(siege) * 4;
  CountLoad(
      siege.end, MB_TEXT::MARCH_LOOTING, siege.nLoad6,
      [speed, total = siege.nTotalTime12](int32_t left) { return Yield(speed, total, left); });
}

void MarchSituationItem::InitialAssistData(const SentAssistDefender& assist_data) {
  const std::string host = Written(assist_data.szName4);
  ShowPost("march_assist", PelmCmn::FormatTip(MB_TEXT::ASSIST_TARGET, host, assist_data.nPosX5,
                                              assist_data.nPosY6));
  SetButtons([assist_data] { ShowAssistDetail(assist_data); }, MB_TEXT::RECALL_MARCH,
             [assist_data] { RecallAssistTroops(assist_data); });
}

void MarchSituationItem::InitialDefenseData() {
  ShowPost("march_defense", PelmCmn::FormatTip(MB_TEXT::MARCH_DEFENSE_TITLE));
  SetButtons([] { DefenseManager::instance().GetDefenseData(true); }, MB_TEXT::RECALL_MARCH,
             [] { DefenseManager::instance().RecallDefense(); });
}

void MarchSituationItem::InitialBTData(std::function<void()> show_detail) {
  ShowPost("march_bt", PelmCmn::FormatTip(MB_TEXT::BT_TITLE));
  SetButtons(std::move(show_detail), MB_TEXT::RECALL_MARCH, nullptr);
}

void MarchSituationItem::InitialAllianceCrystalData(std::function<void()> show_detail) {
  ShowPost("collect_crystal", PelmCmn::FormatTip(MB_TEXT::ALLIANCE_CRYSTAL_TITLE));
  SetButtons(std::move(show_detail), MB_TEXT::RECALL_MARCH, nullptr);
}

void MarchSituationItem::ShowTarget(const std::string& art, const std::string& target) {
  icon->SetArt(art);
  target_label->SetText(target);
}

void MarchSituationItem::ShowPost(const std::string& art, const std::string& title) {
  icon->SetArt(art);
  defense_label->SetText(title);
  defense_label->object().Show();
  progress_obj->Hide();
}

void MarchSituationItem::SetButtons(Action detail, int32_t operate_tip, Action operate) {
  detail_btn->on_click = std::move(detail);
  operate_btn->SetText(PelmCmn::FormatTip(operate_tip));
  EnableButton(*operate_btn, operate != nullptr, "button2");
  operate_btn->on_click = std::move(operate);
}

void MarchSituationItem::CountLoad(int64_t end, int32_t tip, uint32_t load,
                                   std::function<double(int32_t)> gathered) {
  const auto show = [this, tip, load](double amount) {
    progress_label->SetText(PelmCmn::FormatTip(tip, PelmCmn::GetNumStr(ToInteger<uint32_t>(amount)),
                                               PelmCmn::GetNumStr(load)));
    progress_slider->SetSilently(load == 0 ? 1 : static_cast<float>(amount / load));
  };
  StartCountdown(
      *this, end, [show, gathered](int32_t left) { show(gathered(left)); },
      [show, load] { show(load); });
}
