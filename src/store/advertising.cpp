#include "store/advertising.h"

#include "config/switches.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/log.h"
#include "engine/platform/trace.h"
#include "net/request.h"
#include "protocol/store.h"

void AdColonyManager::InitialAdColony() {
  open_adcolony = PelmCmn::GetCmnDefNum(CMN_DEF::OPEN_ADCOLONY);
  const auto& config = CommonMB::tables.Config_Map;
  const auto zone = config.find("ADCOLONY_ZONE"), app = config.find("ADCOLONY_APPID");
  if (zone == config.end() || app == config.end()) return;
  zone_id_str = zone->second;
  app_id_str = app->second;
}

void AdColonyManager::OnVideoStarted() { engine::Trace("On Video Started"); }
void AdColonyManager::OnVideoFinished(bool) { engine::Trace("On Video Finished"); }

void AdColonyManager::OnV4VCResult(bool success, const std::string& name, int32_t amount) {
  engine::Trace(success ? FormatText("V4VC SUCCESS: name = {0}, amount = {1}", name, amount)
                        : "V4VC FAILED!");
}

CBManager& CBManager::instance() {
  if (auto* present = engine::FindFirst<CBManager>()) return *present;
  Object& object = engine::Canvas().Add("ChartBoostManager");
  object.Keep();
  return object.Add<CBManager>();
}

void FBManager::UploadFBAccount(const std::string& fb_account) {
  Request(CTS_GAMECMD_UPLOAD_FACEBOOK_ACCOUNT_T{.szFacebookAccount4 = fb_account});
}

void FBManager::completionHandler(const std::string& error, const std::string& result) {
  error.empty() ? engine::Trace(result) : engine::Log(error);
}

void FBManager::shareDialogFailedEvent(const std::string& error) {
  engine::Trace(FormatText("shareDialogFailedEvent: {0}", error));
}
