// The bridge to the native side of other stores, which takes commands as text and answers with
// text; this build has no such side. It also reminds the player of the game while that is in the
// background. It is on the login scene's object "91Manager", which outlives the scene.
#pragma once
#include <string>

#include "net/bytes.h"
#include "shell/engine_names.h"

class APIBase : public Component {
 public:
  void Created() override;
  void Start() override;

  // ---- what a native side would replace
  virtual int32_t do_init(const std::string& obj, const std::string& method);
  virtual int32_t do_setcallback(const std::string& obj, const std::string& method);
  virtual int32_t do_cmd(const std::string& cmd, const std::string& param);

  void CallbackFromPlugin(const std::string& str);  // `str` is a keyword, a space and the rest

  void StartLogin() { do_cmd("login", ""); }
  void SwitchAccount() { do_cmd("switch", ""); }  // given
  void BuyDiamond(int32_t num) { do_cmd("buy", std::to_string(num) + " 0 0"); }
  void ShowShop() { do_cmd("shop", getGUID()); }  // given
  void SetMatLevel(int32_t level) { do_cmd("SetMatLevel", std::to_string(level)); }
  void FinishNewbie() { do_cmd("FinishNewbie", ""); }
  void InitAdmob() { do_cmd("InitAdmob", ""); }
  void ShowAdmob() { do_cmd("ShowAdmob", ""); }
  void Open91Platform() { do_cmd("enterplatform", ""); }
  void getLoginMacAddress() { do_cmd("getMacAddress", ""); }
  static std::string getGUID();

  void SendIAPReceipt(const std::string& receipt);
  // A purchase with a serial from the server. No reply is routed to the two handlers.
  void OpenChargeMoneyWin(int32_t DiamondNum);  // given
  void cbGetPaySerial(Body body);               // given
  void cbRechargeDiamond(Body body);            // given

  // ---- api_base_alerts.cpp
  void Paused(bool pause) override;
  void Update() override;
  void AlertMsg(int64_t sec, const std::string& msg);
  void clearAllNotification();
  void RegisterNotification() { do_cmd("registernotification", ""); }
  void OnAlertSwitcherValueChanged(bool val);
  void OnAlertSoundSwitcherValueChanged(bool val) { do_cmd("alertsound", val ? "1" : "0"); }
  void receiveYaoQianShuWaterTime(int32_t sec);  // given
  void receiveYaoQianShuOverTime(int32_t sec);   // given

  bool m_bLogin = false;
  bool m_bAlertOn = false;
  int32_t m_nYaoQianShuWaterTime = 0, m_nYaoQianShuOverTime = 0;

  BOOST_DESCRIBE_CLASS(APIBase, (),
                       (CallbackFromPlugin, Open91Platform, getLoginMacAddress,
                        OnAlertSwitcherValueChanged, OnAlertSoundSwitcherValueChanged),
                       (), ())

 private:
  void StartAlerts();
  void TakeLogin(const std::string& account);

  int32_t recharge_diamond_num = 0;  // of the purchase that waits for its serial
  std::string planned_;              // reminders that are not stored yet: ",1,2"
};

class API91 : public APIBase {
  BOOST_DESCRIBE_CLASS(API91, (APIBase), (), (), ())
};

class APIApple : public APIBase {
  BOOST_DESCRIBE_CLASS(APIApple, (APIBase), (), (), ())
};
