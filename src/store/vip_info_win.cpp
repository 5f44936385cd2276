#include "store/vip_info_win.h"

#include <ranges>

#include "config/count_text.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "shell/parts/rows.h"

namespace {

constexpr struct {
  const char* name;
  int32_t VipRightInfo::*value;
} kVipRights[] = {{"march", &VipRightInfo::MarchNum},
                  {"research_wait", &VipRightInfo::RsearchWaitNum},
                  {"train_wait", &VipRightInfo::TrainSoldierWaitNum},
                  {"make_wait", &VipRightInfo::MakeItemWaitNum},
                  {"build_queue", &VipRightInfo::BuyBuildQueue},
                  {"reset_vp", &VipRightInfo::ResetVPNum},
                  {"reset_wc", &VipRightInfo::ResetWCNum},
                  {"reset_daily", &VipRightInfo::ResetDailyQuestNum},
                  {"mail_cap", &VipRightInfo::MailBoxCap},
                  {"mail_send", &VipRightInfo::SendMailTop}};

// The rights at the player's own VIP level, or that many levels above it.
const VipRightInfo& RightsAbove(uint32_t levels) {
  return PelmCmn::GetVipInfo(static_cast<int32_t>(CommonData::player_online_info.Vip + levels));
}

}  // namespace

VIPInfoWin& VIPInfoWin::OpenWindow() {
  VIPInfoWin& window = ::OpenWindow<VIPInfoWin>();
  window.InitialData();
  return window;
}

void VIPInfoWin::Created() {
  int index = 0;
  for (const auto& [level, rights] : CommonMB::tables.VipRightInfo_Map) {
    Object& mark = vip_level_obj->AddRow(FormatText("VIP{0}", index++));
    mark.Child<Label>("Name")->SetText(FormatText("VIP{0}", level));
    const auto points = static_cast<uint64_t>(std::max(rights.TotalVipCount, 0));
    mark.Child<Label>("Exp")->SetText(FormatText("({0})", PelmCmn::GetNumStr(points)));
  }
}

void VIPInfoWin::InitialData() {
  if (vip_tab->on()) return ShowProgress();
  FillRows<VIPDescItem>(*vip_desc_obj, CommonMB::tables.VipRightInfo_Map | std::views::values);
}

float VIPInfoWin::CalculateVIP() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const int64_t from = RightsAbove(0).TotalVipCount, to = RightsAbove(1).TotalVipCount;
  const float share =
      to > from ? static_cast<float>(player.VipPoint - from) / static_cast<float>(to - from) : 0;
  return static_cast<float>(player.Vip) / 10 + share * .1f;
}

void VIPInfoWin::ShowProgress() {
  constexpr float kScaleWidth = 360;
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  vip_exp_slider->Set(CalculateVIP());
  vip_now_exp->SetPosition(Vec{kScaleWidth * vip_exp_slider->value(), 0});
  vip_now_exp->Child<Label>("Exp")->SetText(std::to_string(player.VipPoint));

  level_icon->SetArt(FormatText("vip_{0}", std::min(player.Vip, 10u)));
  level_label->SetText(FormatText("You are VIP {0}", player.Vip));
  const VipRightInfo& next = RightsAbove(1);
  const int64_t lacking = std::max<int64_t>(int64_t{next.TotalVipCount} - player.VipPoint, 0);
  next_level_label->SetText(next.TotalVipCount == 0
                                ? "There is no higher level."
                                : FormatText("{0} more points to VIP {1}", lacking, next.VipLevel));

  continuous_login_label->SetText(PelmCmn::FormatTip(MB_TEXT::XX_DAY, player.ContinuesLoginDay));
  next_login_exp_label->SetText(PelmCmn::FormatTip(
      MB_TEXT::VIP_POINTS, PelmCmn::GetNextDayReward(player.ContinuesLoginDay + 1).VipPoint));
}

void VIPDescItem::InitialData(const VipRightInfo& vip_info) {
  constexpr Color kOwnLevelColor{255, 102, 0, 255};
  const int64_t above = int64_t{vip_info.VipLevel} - CommonData::player_online_info.Vip;
  own_mark->Show(above == 0);
  vip_label->SetText(FormatText("VIP{0}", vip_info.VipLevel));
  if (above == 0) vip_label->SetColor(kOwnLevelColor);
  for (const auto [name, value] : kVipRights) {
    const auto label = object().Child<Label>(FormatText("{0}_label", name));
    label->SetText(std::to_string(vip_info.*value));
    if (above == 0) label->SetColor(kOwnLevelColor);
    object()
        .Child<Object>(FormatText("{0}_up", name))
        ->Show(above == 1 && vip_info.*value > RightsAbove(0).*value);
  }
}
