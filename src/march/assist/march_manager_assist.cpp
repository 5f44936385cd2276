// The player's troops in allies' cities, and allies' troops in the player's city.
#include "config/tips.h"
#include "march/assist/assist_troop_detail_win.h"
#include "march/assist/assist_warn_win.h"
#include "march/march_manager.h"
#include "march/overview/march_detail_win.h"
#include "march/siege/pop_siege_warn_win.h"
#include "net/codec.h"
#include "net/request.h"
#include "protocol/assist.h"
#include "shell/windows/notices.h"

// ---- sent

static std::string AssistKey(uint64_t account_id, uint32_t id) {
  return FormatText("{0}-{1}", account_id, id);
}

void MarchManager::AssistMarchResult(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER_T>(body);
  Arrived(push.nEventID1);
  if (push.bBack2 == 1) return GetAtkWarSituation();
  GetSentAssistSituation();
  GetDefWarSituation();
}

void MarchManager::GetSentAssistSituation() { Send(CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_T{}); }

void MarchManager::GetSentAssistSituationRst(Body body) {
  const auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_T, SentAssistDefender>(body);
  ForgetOldPlaces();
  if (head.nRst1 == 0) {
    SentAssistMap.clear();
    for (const SentAssistDefender& row : rows)
      SentAssistMap[AssistKey(row.nAccountID1, row.nID2)] = row;
  }
  RefreshMarchWarn();
}

void MarchManager::RecallAssistArmy(uint64_t account_id, uint32_t id) {
  Request(CTS_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T{.nObjID3 = account_id, .nID4 = id});
}

void MarchManager::RecallAssistArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T>(body);
  if (reply.nRst1 != 0) return;
  MovedOn(SentAssistMap, AssistKey(reply.nObjID2, reply.nID3));
  GetAtkWarSituation();
  GetDefWarSituation();
  PromptWithTip(MB_TEXT::MARCH_BEGIN_RETURN);
}

void MarchManager::ReqAssistArmyInfo(uint64_t account_id, uint32_t id) {
  Ask(CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T{.nObjID3 = account_id, .nID4 = id});
}

void MarchManager::ReqAssistArmyInfoRst(Body body) {
  const auto [head, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  OpenWindow<MarchDetailWin>().InitialData(army);
}

// ---- received

void MarchManager::GetReceiveAssistSituation(Body) {
  Send(CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T{});
}

void MarchManager::GetReceiveAssistSituationRst(Body body) {
  using Reply = STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T;
  const auto [head, rows] = DataConvert::DecodeRows<Reply, ReceivedAssistDefender>(body);
  if (head.nRst1 == 0) {
    ReceivedAssistList.clear();
    for (const ReceivedAssistDefender& row : rows)
      ReceivedAssistList.push_back({row, EndAfter(row.nLeftTime6)});
  }
  RefreshDefenseWarn();
}

std::vector<ReceivedAssistDefender> MarchManager::ArrivedAssists() const {
  std::vector<ReceivedAssistDefender> arrived;
  for (const ReceivedAssistDefender& row : ReceivedAssistList) {
    if (row.nType11 == row.type_assist_defender && row.nID2 != 0) arrived.push_back(row);
  }
  return arrived;
}

void MarchManager::OpenAssistWarnWin() {
  StopThrobbing(*assist_anim, show_assist_ainim);
  AssistWarnWin::OpenWindow();
}

void MarchManager::ReqReceiveAssistArmyInfo(uint64_t account_id, uint32_t id) {
  Ask(CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T{.nDefenderID3 = account_id,
                                                             .nID4 = id});
}

void MarchManager::ReqReceiveAssistArmyInfoRst(Body body) {
  using Reply = STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T;
  const auto [head, army] = DataConvert::DecodeRows<Reply, ArmyDeploy>(body);
  if (head.nRst1 != 0) return;
  OpenWindow<AssistTroopDetailWin>().InitialData(army);
}

void MarchManager::SetAssistTroops(uint32_t ID, uint8_t is_defender) {
  Request(CTS_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T{.nID3 = ID, .nStatus4 = is_defender});
}

void MarchManager::SetAssistTroopsRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T>(body);
  if (reply.nRst1 == reply.RST_OK) {
    ModifyAssistStatus(reply.nID2, reply.nStatus3);
  } else if (reply.nRst1 == reply.RST_SELF_OCCUPIED) {
    PopSiegeWarnWin::OpenWindow(
        PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NOT_ACCEPT_ASSIST_UNDER_SIEGE));
  } else {
    return;
  }
  Dismiss<AssistTroopDetailWin>();
}

void MarchManager::ModifyAssistStatus(uint32_t ID, uint8_t status) {
  for (auto& row : ReceivedAssistList) row.nStatus10 = row.nID2 == ID ? status : 0;
}

void MarchManager::ReturnAssistTroops(uint64_t account_id, uint32_t ID) {
  Request(CTS_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T{.nDefenderID3 = account_id, .nID4 = ID});
}

void MarchManager::ReturnAssistTroopsRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T>(body);
  if (reply.nRst1 != 0) return;
  DeleteAssistTroops(reply.nDefenderID2, reply.nID3);
  RefreshDefenseWarn();
}

void MarchManager::DeleteAssistTroops(uint64_t account_id, uint32_t ID) {
  const auto row = std::ranges::find_if(ReceivedAssistList, [=](const auto& each) {
    return each.nAccountID1 == account_id && each.nID2 == ID;
  });
  if (row != ReceivedAssistList.end()) ReceivedAssistList.erase(row);
}
