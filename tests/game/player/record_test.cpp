#include <gmock/gmock.h>

#include <cstring>

#include "city/building_manager.h"
#include "config/labels.h"
#include "config/tables/city_tables.h"
#include "config/tables/tables.h"
#include "engine/scene/register.h"
#include "login/selected_server.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/player.h"
#include "server/world/player.h"
#include "support/playing.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;

class PlayerRecord : public Playing {
 protected:
  PlayerRecord() { EnterGame(); }
  void Refresh() {
    manager().GetPlayerSmpInfo();
    Settle();
  }
  PlayerInfoManager& manager() { return PlayerInfoManager::instance(); }
};

TEST_F(PlayerRecord, FollowsTheServer) {
  EXPECT_EQ(player_online_info.CharName, "Marshal Ada");
  EXPECT_EQ(TextOf("level_label"), "24");
  EXPECT_EQ(TextOf("vip_label"), "VIP 6");
  EXPECT_EQ(TextOf("GoldLabel"), "268K");
  EXPECT_EQ(TextOf("DiamondLabel"), "3460");
  EXPECT_FLOAT_EQ(manager().exp_slider->value(), 21000 / 56000.f);

  EXPECT_TRUE(server::Charge(server.game(), {.gold = 168300, .diamonds = 60}));
  EXPECT_FALSE(server::Charge(server.game(), {.iron = 1, .gold = 100001}));
  Refresh();
  EXPECT_EQ(TextOf("GoldLabel"), "100K");
  EXPECT_EQ(TextOf("DiamondLabel"), "3400");
  hands::Pass(60);
  Settle();
  EXPECT_EQ(player_online_info.Gold, 100000 + server.game().Get<server::Player>().made.gold);
  EXPECT_EQ(player_online_info.Iron, 412500 + server.game().Get<server::Player>().made.iron * 3 / 2)
      << "with the newcomer's boost";
}

// The local server shares our records, so it would not notice a field in the wrong place. Here each
// number is its own offset in the message.
Bytes WithOffsets(size_t size, std::initializer_list<uint32_t> offsets) {
  Bytes body(size);
  for (const uint32_t offset : offsets) std::memcpy(&body[offset], &offset, sizeof offset);
  return body;
}

TEST_F(PlayerRecord, TakesEachFieldFromItsPlaceOnTheWire) {
  onlooker.Allow("junzhu84");
  Pretend();
  const CMN_PLAYER_CARD_INFO& p = player_online_info;
  Bytes whole = WithOffsets(303, {4,  52, 56,  60,  64,  68,  72,  76,  80,  84, 88,
                                  92, 96, 100, 110, 114, 118, 286, 290, 295, 299});
  for (const int offset : {104, 105}) whole[offset] = offset;
  whole[294] = 1;
  whole[12] = 'N', whole[126] = 'G', whole[158] = 'S';
  manager().ProcessPlayerInfo(whole);
  const auto energy_left = [&] {
    return static_cast<uint32_t>(p.EnergyEndTime - engine::UnixNow());
  };
  EXPECT_THAT((std::vector<uint64_t>{p.AccountID,
                                     p.Iron,
                                     p.Oil,
                                     p.Silicon,
                                     p.Gold,
                                     p.Diamond,
                                     p.TotalDiamond,
                                     p.Level,
                                     p.Exp,
                                     p.nHeadID,
                                     p.PosX,
                                     p.PosY,
                                     p.Vip,
                                     p.VipPoint,
                                     p.ShowVip,
                                     p.BindMail,
                                     static_cast<uint64_t>(p.NewbieGuideStep),
                                     p.AddBuildNum,
                                     p.AllianceID,
                                     p.TotalBuildNum,
                                     p.FriendBuyTimes,
                                     p.UIGuideID,
                                     p.Energy,
                                     energy_left()}),
              ::testing::ElementsAre(4, 52, 56, 60, 64, 68, 72, 76, 80, 84, 88, 92, 96, 100, 104,
                                     105, 110, 114, 118, 286, 290, 1, 295, 299));
  EXPECT_EQ(p.CharName + p.AllianceName + p.Signature, "NGS");

  manager().GetPlayerSmpInfoRst(WithOffsets(48, {12, 16, 20, 24, 28, 32, 36, 40, 44}));
  EXPECT_THAT((std::vector{p.Iron, p.Oil, p.Silicon, p.Gold, p.Diamond, p.Level, p.Exp, p.Energy,
                           energy_left()}),
              ::testing::ElementsAre(12, 16, 20, 24, 28, 32, 36, 40, 44));
}

TEST_F(PlayerRecord, IsReloadedByANewLogin) {
  server.game().Get<server::Player>().x = 77;
  KingdomStatusManager::instance().KingdomStatusMap.clear();
  LogInAgain();
  EXPECT_EQ(player_online_info.PosX, 77u);
  EXPECT_GT(KingdomStatusManager::instance().GetProtectStatus(), 0);
}

TEST_F(PlayerRecord, CelebratesANewLevelOnce) {
  server::GrantExp(server.game(), 35000 + 61000 + 5);
  Refresh();
  EXPECT_EQ(TextOf("pop_title", "PopWindow/LevelUpWin"), "Level 26");
  EXPECT_EQ(player_online_info.Exp, 5u);
  EXPECT_EQ(TextOf("level_label"), "26");
  hands::Pass(2.5);
  Refresh();
  EXPECT_EQ(engine::Find("PopWindow/LevelUpWin"), nullptr);
}

TEST_F(PlayerRecord, CelebratesNothingBeforeItIsFilled) {
  Pretend();
  player_online_info = {};
  manager().GetPlayerSmpInfoRst(
      DataConvert::StructToByte(STC_GAMECMD_GET_SIMPLE_CHAR_ATB_T{.nLevel8 = 24}));
  hands::Frames();
  EXPECT_EQ(engine::Find("PopWindow/LevelUpWin"), nullptr);
  EXPECT_EQ(player_online_info.Level, 24u);
}

TEST_F(PlayerRecord, NeverFallsBelowZero) {
  Pretend();
  player_online_info.Diamond = 10;
  manager().SubDiamonds(10);
  EXPECT_EQ(player_online_info.Diamond, 0u);
  manager().AddDiamonds(5);
  manager().SubDiamonds(6);
  EXPECT_EQ(player_online_info.Diamond, 0u);
  player_online_info.Oil = 7;
  manager().SubRes(RESOURCE_TYPE::OIL, 3);
  EXPECT_EQ(player_online_info.Oil, 4u);
  manager().SubRes(RESOURCE_TYPE::OIL, 5);
  EXPECT_EQ(player_online_info.Oil, 0u);
}

struct Strip : Component {
  void Redraw() { ++redrawn; }
  void Leave() {
    PlayerInfoManager::instance().RefreshPlayerDataCallBack.Remove<&Strip::Leave>(*this);
    ++left;
  }
  int redrawn = 0, left = 0;
};

TEST_F(PlayerRecord, NotifiesThoseWhoShowIt) {
  auto& callback = manager().RefreshPlayerDataCallBack;
  Strip& strip = engine::Canvas().Add().Add<Strip>();
  Strip& closed = engine::Canvas().Add().Add<Strip>();
  callback.Add<&Strip::Redraw>(strip);
  callback.Add<&Strip::Leave>(strip);
  callback.Add<&Strip::Redraw>(strip);
  callback.Add<&Strip::Redraw>(closed);
  closed.object().Destroy();
  manager().SubRes(0, 1);
  EXPECT_EQ(strip.redrawn, 2);
  callback.Remove<&Strip::Redraw>(strip);
  manager().RefreshPlayerDataUI();
  EXPECT_EQ(strip.redrawn, 3);
  EXPECT_EQ(strip.left, 1);
  EXPECT_EQ(closed.redrawn, 0);
}

TEST_F(PlayerRecord, ColoursWhatIsFullOrCanBeLooted) {
  Pretend();
  BuildingManager::WareHouseLevel = 9;
  const auto [level, room, safe] = PelmCmn::GetWareHouseInfo(9);
  player_online_info.Gold = BuildingManager::instance().CalResCapacity(BuildingSort::MINT);
  player_online_info.Level = 9;
  player_online_info.Iron = safe - 1;
  player_online_info.Oil = safe;
  manager().GoldLabel->SetColor("cream");
  manager().CheckResStatus();
  EXPECT_EQ(manager().GoldLabel->look.color, engine::NamedColor("cream"));
  player_online_info.Level = 10;
  hands::Pass(5.1);
  EXPECT_EQ(manager().GoldLabel->look.color, engine::NamedColor("red"));
  EXPECT_EQ(manager().OilLabel->look.color, engine::NamedColor("amber"));
  EXPECT_EQ(manager().IronLabel->look.color, engine::NamedColor("cream"));
}

// Stands in for the window that says that this version is withdrawn.
struct Withdrawn : Component {
  void RevealPanel() { ++shown; }
  int shown = 0;
  BOOST_DESCRIBE_CLASS(Withdrawn, (), (RevealPanel), (), ())
};

TEST_F(PlayerRecord, KnowsWhenThisVersionIsWithdrawn) {
  engine::Register<Withdrawn>("Withdrawn");
  Withdrawn& window = engine::Canvas().Add("NewVersionWin").Add<Withdrawn>();
  CommonData::select_server.ClientVersion = "1.2";
  const std::string own = std::to_string(CommonMB::tables.AppID);
  const auto hear = [&](const std::string& list, int32_t result = 0) {
    STC_GAMECMD_GET_KICK_CLIENT_ALL_T reply{.nRst1 = result};
    DataConvert::SetArray(reply.nLength2, reply.Buff3, list);
    manager().ReqKickClientDataRst(DataConvert::StructToByte(reply));
    return std::exchange(window.shown, 0);
  };
  EXPECT_EQ(hear(""), 0);
  EXPECT_EQ(hear(own + "," + own + "*1.20,99*1.2"), 0);
  EXPECT_EQ(hear(own + "*1.2", 1), 0);
  EXPECT_EQ(hear("99*1.2," + own + "*1.2"), 1);
}

}  // namespace
