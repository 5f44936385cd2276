// Where services outside the game would be connected: videos, advertisements, an offer wall, a
// counter of installs, a social network. None of them is, so nothing is shown, counted or shared.
#pragma once
#include <cstdint>
#include <string>

#include "shell/engine_names.h"

struct AdColonyManager {
  static void InitialAdColony();
  static bool IsAdVideoAvailable() { return true; }  // given
  static void PlayV4VC() {}                          // given
  static bool ShowV4VC() { return false; }           // whether a video is shown

  static void OnVideoStarted();                                                     // given
  static void OnVideoFinished(bool ad_shown);                                       // given
  static void OnV4VCResult(bool success, const std::string& name, int32_t amount);  // given

  static inline std::string zone_id_str, app_id_str;
  static inline int32_t open_adcolony = 0;
};

class CBManager : public Component {
 public:
  static CBManager& instance();  // on the object "ChartBoostManager", which outlives scenes
  void InitialData() {}
  BOOST_DESCRIBE_CLASS(CBManager, (), (), (), ())
};

struct OfferWall {
  static void Connect() {}
  static void SetUser(uint64_t /*account*/) {}
  static bool Show() { return false; }  // whether it has offers
};

struct InstallCounter {
  static void Start(const std::string& /*app_id*/, const std::string& /*key*/) {}
  static void SetUser(uint64_t /*account*/) {}
};

struct FBManager {
  static void ShareForFacebook() {}
  static void LoginFacebook() {}
  static void UploadFBAccount(const std::string& fb_account);  // given

  static void completionHandler(const std::string& error, const std::string& result);  // given
  static void sessionOpenedEvent() {}                                                  // given
  static void shareDialogFailedEvent(const std::string& error);
  static void shareDialogSucceededEvent(const std::string& /*postId*/) {}  // given
};
