// The veil over the screen while the player waits for the server. It takes every touch.
#pragma once
#include <cstdint>
#include <vector>

#include "shell/manager.h"

class LoadingManager : public Manager<LoadingManager> {
 public:
  // Shows the veil until the reply with that number comes, whatever it was waiting for before.
  // `wish`: the player waits for something to be done, not just to see something.
  void AddLoadingCmd(uint32_t number, bool wish = false);
  void AddLoadingCmdNoAnim(uint32_t number);  // without "Waiting for the server"

  // Shows the veil until HideLoading(), a warning or the timeout.
  void ShowLoading();
  void AwaitResult();  // ShowLoading() for a wish
  void _ShowLoading(int32_t seconds, bool animation);
  void HideLoading();
  bool shown() const;
  bool awaits_wish() const { return shown() && wish_; }

  // Shows the veil until all that the main scene asks for has come. Then the game is playable, and
  // SceneManager::LoginOver() runs.
  void LoginAddInitialData();

  void CheckCmdReturn(uint32_t number);  // a reply has come
  void CmdListClear() { CommandList.clear(); }

  // The tip that is shown after a timeout. Each new wait resets it.
  static inline int32_t& err = PerLogin<int32_t>(2);

  void Created() override;
  Routine Countdown(int32_t seconds);
  BOOST_DESCRIBE_CLASS(LoadingManager, (), (HideLoading, ShowLoading, Countdown), (), ())

 private:
  std::vector<uint32_t> CommandList;
  Ref<Object> LoadingSprite;  // destroyed when the scene changes
  bool loginover = true;
  bool wish_ = false;
};
