#include <gmock/gmock.h>

#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "game/replay/watching.h"
#include "net/codec.h"
#include "replay/battle_log_win.h"
#include "shell/format/shown_time.h"

namespace {

using testing::ElementsAre;
using Texts = std::vector<std::string>;

class Report : public Watching {
 protected:
  Report() {
    battle.szObjName = "Eve";
    battle.AttackerGuild = "Steel";
    battle.nAttackerPosX = 1, battle.nAttackerPosY = 2;
    battle.nDefenderPosX = 3, battle.nDefenderPosY = 4;
  }

  MailUnit Mail() const {
    MailUnit mail{.nTime6 = 1'700'000'000};
    DataConvert::SetArray(mail.nTitleLen11, mail.szTitle12, std::string("News"));
    DataConvert::SetArray(mail.nExtDataLen15, mail.szExtData16, CombatLogBytes(battle));
    return mail;
  }
  BattleLogWin& Open(bool chat = false) const {
    if (chat)
      BattleLogWin::OpenForwarded(DataConvert::StructToByte(Mail()));
    else
      BattleLogWin::OpenWindow().InitialByMail(Mail(), false);
    return *hands::The("Battle/BattleLogWin").Get<BattleLogWin>();
  }
  static Texts Rows(const List& list) {
    Texts texts;
    for (const auto& row : list.object().children())
      for (const auto& part : row->children())
        if (const auto* label = part->Get<Label>()) texts.push_back(label->text());
    return texts;
  }
  static std::string Headline(const std::string& side) {
    return hands::TextOf(side + "_loss_title") + hands::TextOf(side + "_place");
  }
  // The buttons to write, forward and attack: a letter if enabled, "-" if not, a space if hidden.
  static std::string InUse(const BattleLogWin& report) {
    const auto sign = [](const Field<Button>& button, char letter) {
      return !button->object().shown() ? ' ' : button->enabled() ? letter : '-';
    };
    return {sign(report.mail_btn, 'w'), sign(report.forward_btn, 'f'),
            sign(report.attack_btn, 'a')};
  }

  CombatData battle = Battle({Troop(0, 1, 9)}, {Troop(0, 1, 5)});
};

TEST_F(Report, AMailTakesThePlayersSideAndAChatLineTheAttackers) {
  std::swap(battle.AttackerAccountID, battle.DefenderAccountID);
  battle.nCombatResult = 0;
  EXPECT_EQ(Open().result_icon->art(), "win_icon");
  EXPECT_EQ(hands::TextOf("battle_title"), "News");
  EXPECT_EQ(Open(true).result_icon->art(), "loss_icon");
}

TEST_F(Report, WordsItsTitleHeadlinesAndForwardsByTheKindOfFight) {
  struct Case {
    uint32_t type;
    const char *chat_title, *defender, *to_world, *to_guild;
  };
  const char *attacked = "Ada attacked Bob", *besieged = "Ada besieged Bob";
  for (const Case& c :
       {Case{1, "Ada against Bob: Ada won", "Defender Bob(3,4)", attacked, attacked},
        Case{4, "Ada against Eve: Ada won", "[00FF00]Ally[-] Bob", "Ada attacked Eve",
             "Ada attacked Eve"},
        Case{5, "Ada against Bob: Ada won", "[00FF00]Besieger[-] Bob(3,4)", attacked, attacked},
        Case{6, "Ada besieged Eve: Ada won", "Defender Bob(3,4)", besieged, besieged},
        Case{7, "Ada besieged Eve: Ada won", "[00FF00]Ally[-] Bob", "Ada besieged Eve",
             "Ada attacked Eve"},
        Case{8, "Ada besieged Eve: Ada won", "[00FF00]Besieger[-] Bob(3,4)", "Ada besieged Eve",
             "Ada besieged Eve"},
        Case{100, "Ada against Bob: Ada won", "Defender Bob", attacked, attacked},
        Case{121, "Ada against Bob: Ada won", "Defender Bob", attacked, attacked}}) {
    SCOPED_TRACE(c.type);
    battle.nCombatType = c.type;
    EXPECT_EQ(Open(true).battle_title->text(), c.chat_title);
    EXPECT_EQ(Headline("attack"), "Attacker Ada (Steel)");
    const BattleLogWin& report = Open();
    EXPECT_EQ(Headline("attack"),
              c.type >= 100 ? "Attacker Ada (Steel)" : "Attacker Ada (Steel)(1,2)");
    EXPECT_EQ(Headline("defense"), c.defender);
    const std::string time = "      " + DataConvert::TimeIntToSMPStr(1'700'000'000);
    EXPECT_EQ(report.ForwardText(true), c.to_world + time);
    EXPECT_EQ(report.ForwardText(false), c.to_guild + time);
  }

  battle.nCombatType = 4;
  BattleLogWin& report = Open();
  report.AttackTarget();
  EXPECT_THAT(report.ForwardText(true), testing::StartsWith(attacked)) << "it is about Bob now";
}

TEST_F(Report, SumsLossesByKindAndLevel) {
  battle.AttackArmyArray = {{0, 0, 4, 100, 1, 1, 9, 0, 2},
                            {0, 1, 2, 3, 1, 1, 99, 5, 10},
                            {0, 2, 1, 1, 1, 1, 9, 0, 0},
                            {1, 0, 2, 3, 1, 1, 99, 3, 0}};
  battle.DefenderArmyArray = {Troop(0, 1, 5)};
  const BattleLosses& losses = *Open().losses;
  EXPECT_THAT(Rows(*losses.attack_loss_troop_obj),
              ElementsAre(PelmCmn::GetSoldierDescFromMb(2, 3).Name,
                          PelmCmn::FormatTip(MB_TEXT::BATTLE_LOG_LOSS, 18, 10),
                          PelmCmn::GetSoldierDescFromMb(4, 100).Name,
                          PelmCmn::FormatTip(MB_TEXT::BATTLE_LOG_LOSS, 2, 2)));
  EXPECT_EQ(hands::The("item1").Below<Sprite>()->art(), "soldier4_110");
  EXPECT_THAT(Rows(*losses.defense_loss_troop_obj), ElementsAre("No losses"));
  battle.DefenderArmyArray->clear();
  EXPECT_THAT(Rows(*Open().losses->defense_loss_troop_obj), ElementsAre("No troops were on guard"));
}

// The same window is filled again and again, and must not keep the loot of the previous report.
TEST_F(Report, ShowsEachPlayerTheLootThatConcernsThem) {
  // Iron, experience, a score of each side, no score, medals lost.
  battle.LootArray = {{1, 0, -1500}, {7, 0, 70}, {9, 1, 91}, {9, 2, 92}, {10, 1, 0}, {11, 0, -11}};
  const std::string iron_lost = "[FF0000]-1.5K[-]", medals = "[FF0000]-11[-]";
  struct Case {
    uint64_t attacker, defender;
    uint32_t type, result;
    const char* about;
    bool chat;
    Texts shown;
  };
  const Case cases[] = {{kMe, kOther, 1, 1, "", false, {"+1.5K", "+70", "+91", medals}},
                        {kOther, kMe, 1, 1, "", false, {iron_lost, "+92", medals}},
                        {kOther, kMe, 1, 1, "", true, {"+1.5K", "+70", "+91", medals}},
                        {kOther, kMe, 4, 2, "Eve", false, {"+70", "+92", medals}},
                        {kOther, 9, 4, 2, "Ada", false, {"+1.5K", medals}}};
  for (const Case& c : cases) {
    battle.AttackerAccountID = c.attacker;
    battle.DefenderAccountID = c.defender;
    battle.nCombatType = c.type;
    battle.nCombatResult = c.result;
    battle.szObjName = c.about;
    EXPECT_EQ(Rows(*Open(c.chat).loot->award_obj), c.shown) << &c - cases;
  }
}

TEST_F(Report, OffersOnlyWhatCanBeDoneWithIt) {
  EXPECT_EQ(InUse(Open(true)), "---");
  BattleLogWin& report = Open();
  EXPECT_EQ(InUse(report), "wfa");
  report.InitialCombatData(battle, "");
  EXPECT_EQ(InUse(report), "   ");
  report.InitialByCombatData(battle);
  EXPECT_EQ(InUse(report), "w- ");
  battle.DefenderAccountID = 0;
  EXPECT_EQ(InUse(Open()), "-fa");
}

TEST_F(Report, OffersOnlyStrikesThatAMarchLeadsTo) {
  const auto offered = [this] {
    std::vector<uint32_t> types;
    for (battle.nCombatType = 1; battle.nCombatType <= 131; ++battle.nCombatType)
      if (Open().attack_btn->enabled()) types.push_back(battle.nCombatType);
    return types;
  };
  EXPECT_THAT(offered(), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 10, 105, 106, 107));
  battle.nCombatResult = 2;
  EXPECT_THAT(offered(), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 10, 105, 106, 107, 130, 131))
      << "dragons that have won are still there";
}

TEST_F(Report, ABadLogShowsNoVerdictAndAForwardThatIsNoMailOpensNothing) {
  MailUnit cut = Mail();
  DataConvert::SetArray(cut.nExtDataLen15, cut.szExtData16, Bytes(348));
  Bytes short_mail = DataConvert::StructToByte(Mail());
  short_mail.pop_back();
  battle.LootArray->resize(50'000);
  for (const Bytes& bytes : {Bytes(), short_mail, DataConvert::StructToByte(Mail())}) {
    BattleLogWin::OpenForwarded(bytes);
    EXPECT_FALSE(engine::Find("Battle/BattleLogWin"));
  }
  BattleLogWin::OpenForwarded(DataConvert::StructToByte(cut));
  EXPECT_TRUE(engine::Find("unreadable"));
  EXPECT_EQ(hands::TextOf("battle_title"), "");

  BattleLogWin& report = BattleLogWin::OpenWindow();
  report.InitialByMail(cut, false);
  EXPECT_EQ(hands::TextOf("battle_title"), "News");
  EXPECT_FALSE(engine::Find("verdict"));
  EXPECT_EQ(InUse(report), "---");
  EXPECT_FALSE(report.watch_btn->enabled());
}

TEST_F(Report, OnlyThePlayersOwnDefeatEndsInAdvice) {
  battle = Battle({Troop(0, 1, 1)}, {Troop(0, 1, 5)});
  for (const bool chat : {true, false}) {
    Open(chat).WatchBattle();
    scene().SkipBattle();
    EXPECT_EQ(engine::Find("Battle/BattleResultLose") != nullptr, !chat);
    EXPECT_TRUE(engine::Find("Battle/BattleLogWin"));
  }
}

// An ally's troops strike at those who besiege the player, and the report says who has won.
TEST_F(Report, AReplayEndsInTheVerdictOfItsReport) {
  battle.AttackerAccountID = 9;
  battle.nCombatType = 11;
  for (const bool won : {true, false}) {
    battle.nCombatResult = won ? 1 : 2;
    BattleLogWin& report = BattleLogWin::OpenWindow();
    report.InitialCombatData(battle, "");
    EXPECT_EQ(hands::TextOf("verdict"), won ? "Victory" : "Defeat");
    report.WatchBattle();
    scene().SkipBattle();
    EXPECT_EQ(engine::Find("Battle/BattleResultLose") != nullptr, !won);
  }
}

}  // namespace
