// The veil over the screen while the player waits for the server. It takes every touch.
#pragma once
#include <cstdint>
#include <vector>

#include "shell/manager.h"

class LoadingManager : public Manager<LoadingManager> {
 public:
  // Up until the reply of that number comes. Earlier numbers no longer count. With a `wish` the
  // player waits for something to be done, and not only to see something.
  void AddLoadingCmd(uint32_t number, bool wish = false);
  void AddLoadingCmdNoAnim(uint32_t number);  // without the sign that something is at work

  // Up until HideLoading, a warning or the timeout.
  void ShowLoading();
  void AwaitResult();  // the same for a wish
  void _ShowLoading(int32_t seconds, bool animation);
  void HideLoading();
  bool shown() const;
  bool awaits_wish() const { return shown() && wish_; }

  // The main scene is playable when all that it asked for has come; then "LoginOver" runs once.
  void LoginAddInitialData();

  void CheckCmdReturn(uint32_t number);  // a reply has come
  void CmdListClear() { CommandList.clear(); }

  // The tip shown when the time is over. Each new wait sets it back.
  static inline int32_t& err = OfThisLogin<int32_t>(2);

  void Created() override;
  Routine Countdown(int32_t seconds);
  BOOST_DESCRIBE_CLASS(LoadingManager, (), (HideLoading, ShowLoading, Countdown), (), ())

 private:
  std::vector<uint32_t> CommandList;
  Ref<Object> LoadingSprite;  // a change of the scene takes it away
  bool loginover = true;
  bool wish_ = false;
};
