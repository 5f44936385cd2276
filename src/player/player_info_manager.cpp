#include "player/player_info_manager.h"

#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "config/labels.h"
#include "config/switches.h"
#include "guild/guild_manager.h"
#include "items/equip_manager.h"
#include "modes/expedition/bt_manager.h"
#include "net/request.h"
#include "net/text.h"
#include "player/outside_services.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/player.h"
#include "shell/parts/running.h"
#include "shell/windows/banners.h"

using CommonData::player_online_info;

namespace {

uint32_t SubtractSaturated(uint32_t amount, uint32_t num) {
  return amount > num ? amount - num : 0;
}

}  // namespace

void PlayerInfoManager::AddDiamonds(uint32_t num) {
  player_online_info.Diamond += num;
  RefreshPlayerDataUI();
}

void PlayerInfoManager::SubDiamonds(uint32_t num) {
  player_online_info.Diamond = SubtractSaturated(player_online_info.Diamond, num);
  RefreshPlayerDataUI();
}

void PlayerInfoManager::SubRes(uint32_t res_type, uint32_t num) {
  CMN_PLAYER_CARD_INFO& player = player_online_info;
  const auto sub = [num](uint32_t& amount) { amount = SubtractSaturated(amount, num); };
  if (res_type == RESOURCE_TYPE::IRON) sub(player.Iron);
  if (res_type == RESOURCE_TYPE::OIL) sub(player.Oil);
  if (res_type == RESOURCE_TYPE::SILICON) sub(player.Silicon);
  if (res_type == RESOURCE_TYPE::GOLD) sub(player.Gold);
  RefreshPlayerDataUI();
}

void PlayerInfoManager::Start() {
  RefreshPlayerDataCallBack.Remove<&PlayerInfoManager::UpdateTopBarPlayerInfo>(*this);
  RefreshPlayerDataCallBack.Add<&PlayerInfoManager::UpdateTopBarPlayerInfo>(*this);
  WorldEnergyLabel = engine::Root().Child<Label>("WorldEnergyLabel");
  equip_prompt = engine::Root().Child<Object>("equip_prompt");
  GetPlayerInfo();
  EquipManager::instance().ReqCharEquipInfo();
  KingdomStatusManager::instance().ReqStatusInfo();
  KingdomStatusManager::instance().ReqEventStatus();
}

void PlayerInfoManager::GetPlayerInfo() {
  showad = true;
  Send(CTS_GAMECMD_GET_CHAR_ATB_T{});
}

void PlayerInfoManager::GetPlayerSmpInfo() { Send(CTS_GAMECMD_GET_SIMPLE_CHAR_ATB_T{}); }

void PlayerInfoManager::ProcessPlayerInfo(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_CHAR_ATB_T>(body);
  CMN_PLAYER_CARD_INFO& player = player_online_info;
  const bool known = player.AccountID != 0;
  player.AccountID = reply.nAccountID2;
  player.CharName = DataConvert::BytesToStr(reply.szName4);
  player.Iron = reply.nIron7;
  player.Oil = reply.nOil8;
  player.Silicon = reply.nSilicon9;
  player.Gold = reply.nGold10;
  player.Diamond = reply.nDiamond11;
  player.TotalDiamond = reply.nTotalDiamond12;
  player.Level = reply.nLevel13;
  player.Exp = reply.nExp14;
  player.nHeadID = reply.nHeadID15;
  player.PosX = reply.nPosX16;
  player.PosY = reply.nPosY17;
  player.Vip = reply.nVip18;
  player.VipPoint = reply.nVipPoint19;
  player.ShowVip = reply.bVipDisplay20;
  player.BindMail = reply.bBinded21;
  player.NewbieGuideStep = static_cast<int32_t>(reply.nGuideStep23);
  player.AddBuildNum = reply.nAddBuildNum24;
  if (known && player.AllianceID != reply.nGuildID25) {  // it changed while the connection was lost
    if (player.AllianceID != 0) GuildManager::instance().BeFiredFromGuild({});
    if (reply.nGuildID25 != 0) GuildManager::instance().ReqGuildTechInfo(false);
  }
  player.AllianceID = reply.nGuildID25;
  player.AllianceName = DataConvert::BytesToStr(reply.szGuildName27);
  player.Signature = DataConvert::BytesToStr(reply.szSignature29);
  player.TotalBuildNum = reply.nTotalBuildNum30;
  player.FriendBuyTimes = reply.nFriendBuyTimes31;
  player.UIGuideID = reply.bGuideQuestFinished32;
  player.Energy = reply.nEnergy33;
  player.EnergyEndTime = EndAfter(reply.nEnergyLeftTime34);

  RefreshHeadIcon();
  RefreshPlayerDataUI();
  BuildingManager::instance().ShowBuildingQueue();
  if (std::exchange(showad, false)) StartServicesOfPlayer();
  SetInstallUser();
}

void PlayerInfoManager::GetPlayerSmpInfoRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_SIMPLE_CHAR_ATB_T>(body);
  CMN_PLAYER_CARD_INFO& player = player_online_info;
  const uint32_t level = player.Level;
  // Before the whole record has come, any level would look like a new one.
  if (level != 0 && level < reply.nLevel8) {
    PelmCmn::ShowLevelUpWindow(reply.nLevel8);
    SoldierManager::instance().UploadArmyShadow();
  }
  player.Level = reply.nLevel8;
  const auto needed = static_cast<uint32_t>(PelmCmn::GetCmnDefNum(CMN_DEF::WC_NEED_PLAYER_LEVEL));
  if (level < needed && needed <= player.Level) BTManager::instance().CheckPrompt();

  player.Exp = reply.nExp9;
  player.Diamond = reply.nDiamond7;
  player.Energy = reply.nEnergy10;
  player.EnergyEndTime = EndAfter(reply.nEnergyLeftTime11);
  player.Gold = reply.nGold6;
  player.Iron = reply.nIron3;
  player.Oil = reply.nOil4;
  player.Silicon = reply.nSilicon5;
  RefreshPlayerDataUI();
}
