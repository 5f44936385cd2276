#include "modes/dragon_summon/dragon_info_summon_win.h"

#include "config/count_text.h"
#include "modes/dragon_summon/dragon_summon_manager.h"
#include "player/player_record.h"
#include "shell/format/players.h"

void DragonRecordRankItem::InitialData(const CallBossCityRankPlayer& info) {
  rank_label->SetText(std::to_string(info.nRank1));
  name_label->SetText(Written(info.szName5));
  alliance_name->SetText(Written(info.szGuildName7));
  medal_label->SetText(std::to_string(info.nScore3));
}

void DragonInfoSummonWin::Created() {
  object().Child<Sprite>("dragon_icon")->SetArt("dragon_summon");
  turn_page_obj->on_turn = [this](int32_t) { GetRankData(); };
}

void DragonInfoSummonWin::InitialData(const CallBossCityDetail& info) {
  ShowDragon(info);
  medal_label->SetText(PelmCmn::GetNumStr(info.nLeftScore8));
  turn_page_obj->object().Hide();  // both hidden until the board arrives
  my_rank->object().Hide();
}

void DragonInfoSummonWin::InitialRankData() {
  const DragonSummonManager& summon = DragonSummonManager::instance();
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto* own = ListOthers<DragonRecordRankItem>(
      summon.DragonRankList, &CallBossCityRankPlayer::nAccountID2, player.AccountID);
  const CallBossCityRankPlayer unranked{.szName5 = player.CharName,
                                        .szGuildName7 = player.AllianceName};
  my_rank->InitialData(own ? *own : unranked);
  my_rank->object().Show();
  turn_page_obj->object().Show(!summon.DragonRankList.empty());
  turn_page_obj->Show(summon.dragon_record_page, PagesOf(summon.dragon_record_total_num));
}

void DragonInfoSummonWin::AskAgain() {
  DragonSummonManager::instance().GetDragonInfo(target_.x, target_.y);
}

void DragonInfoSummonWin::GetRankData() {
  DragonSummonManager::instance().GetRankForDragon(target_.x, target_.y, turn_page_obj->page(),
                                                   RankedEvent::item_num_max);
}
