#pragma once

#include "engine/widgets/widgets.h"
#include "shell/engine_names.h"
#include "shell/login_state.h"

// The login scene, from the first picture to the main scene. It waits for the tables, offers the
// servers, and logs the player in, or creates an account first.
class LoginManager : public Component {
 public:
  // How far the start-up has come.
  static inline bool& canLoadMB = PerLogin<bool>();      // the tables in the cache are up to date
  static inline bool& atlas_already = PerLogin<bool>();  // the updater has finished
  // The tables are loaded, or this version of the client may not play.
  static inline bool& alreadyLoadMB = PerLogin<bool>();

  void Created() override;
  void Start() override;
  void Update() override;

  void LoadUserInfo();
  void StartLoadAtlas() { atlas_already = true; }

  // ---- login_manager_servers.cpp
  void InitialServerList();
  void OpenServerListWin();
  void DismissServerListWin();
  void ReSelectServer();
  void EnterCorrectServer(uint32_t server_id);

  // ---- login_manager_connect.cpp
  void StartLogin();
  void ShowAccountPanel();
  void DismissAccountPanel();
  void InputLogin();
  void StartLoginUDIDCallBack();  // given; for builds that log in by the device alone
  static void SendAndroidID(const std::string& android_id, uint8_t type);  // given

  // ---- login_manager_account.cpp
  void ShowCreateAccountPanel();
  void DismissCreateAccountPanel();
  void CreateAccount();
  void CreateAccountWithUDID();
  void CreateAccountManual();
  void LoginWithMac();
  void OpenTermWin();
  void AgreeToTerms() { term_check_box->Tap(); }  // a tap on the words beside the box

  // ---- login_manager_char.cpp
  void ShowCreateCharPanel();
  void DismissCreateCharPanel();
  void ShowDetail(Object& head);
  void ChangeName();
  void CreateChar();

  Field<Object> inner_obj, inner_account_btn;
  Field<Label> account_name, version_label;

  Field<Label> server_name_label;
  Field<Tween> server_list_panel;
  Field<List> server_list_grid;

  Field<Tween> account_panel;
  Field<TextField> account_input_name, account_input_pass;

  Field<Tween> create_account_panel;
  Field<TextField> manual_account, manual_pass, confirm_manual_pass;
  Field<CheckBox> term_check_box;

  Field<Tween> create_char_panel;
  Field<List> head_grid;
  Field<TextField> char_name;

  BOOST_DESCRIBE_CLASS(LoginManager, (),
                       (StartLoadAtlas, OpenServerListWin, DismissServerListWin, ReSelectServer,
                        EnterCorrectServer, StartLogin, ShowAccountPanel, DismissAccountPanel,
                        InputLogin, ShowCreateAccountPanel, DismissCreateAccountPanel,
                        CreateAccountManual, LoginWithMac, OpenTermWin, AgreeToTerms,
                        ShowCreateCharPanel, DismissCreateCharPanel, ShowDetail, ChangeName,
                        CreateChar, inner_obj, inner_account_btn, account_name, version_label,
                        server_name_label, server_list_panel, server_list_grid, account_panel,
                        account_input_name, account_input_pass, create_account_panel,
                        manual_account, manual_pass, confirm_manual_pass, term_check_box,
                        create_char_panel, head_grid, char_name),
                       (), ())

 private:
  using func = void (LoginManager::*)();

  void LoadTables();
  bool CheckVersion();
  void ListServers();

  // Shows the veil, connects, and calls `then` once a login message may be sent.
  void Connect(func then);
  void StartLoginCallBack();
  void InputLoginCallBack();
  void CreateAccountCallBack();
  void CreateAccountManualCallBack();

  func ConnectOKCallBack = nullptr;
  bool CreateAccountWithEmail = false;
  bool sent_on = false;  // one server has sent the player on to another
  Ref<Object> select_head_icon;
};
