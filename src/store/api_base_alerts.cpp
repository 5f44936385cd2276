// Reminders: scheduled when the game goes to the background, cancelled when it comes back.
#include <sstream>
#include <utility>

#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "engine/platform/notifications.h"
#include "engine/platform/platform.h"
#include "engine/platform/settings.h"
#include "engine/platform/trace.h"
#include "store/api_base.h"

namespace {

constexpr const char* kPlannedAlerts = "PlayerNotificationID";  // ",1,2"
constexpr std::string_view kMissingTip = "unknown err";

constexpr struct {
  int64_t days;
  int32_t tip;
} kAbsences[] = {{1, MB_TEXT::ALERT_MSG_1DAY_NO_SEE},
                 {2, MB_TEXT::ALERT_MSG_2DAY_NO_SEE},
                 {3, MB_TEXT::ALERT_MSG_7DAY_NO_SEE},
                 {7, MB_TEXT::ALERT_MSG_7DAY_NO_SEE},
                 {10, MB_TEXT::ALERT_MSG_7DAY_NO_SEE}};

// Looks only at the work that `counts` accepts. 0 if there is none.
template <class Works, class Counts>
int64_t SecondsToFirstEnd(const Works& works, Counts counts) {
  std::optional<int64_t> first;
  for (const auto& [event, work] : works)
    if (counts(work)) first = std::min(first.value_or(work.end), work.end);
  return first ? *first - engine::UnixNow() : 0;
}

void UpdateEarliest(const char* name, int32_t& kept, int32_t sec) {
  if (sec < kept || kept < 1 || sec < 1) kept = sec;
  engine::Trace(FormatText("**** {0}:{1}", name, kept));
}

}  // namespace

void APIBase::StartAlerts() {
  if (engine::RunsOn() == engine::Device::kIphone) {
    const std::string& action = PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ALERT_MSG_ON_LOCK_BAR);
    if (action != kMissingTip) do_cmd("alertaction", action);
    RegisterNotification();
  } else {
    clearAllNotification();
  }
  constexpr const char* kAlertSwitchKey = "setting_alert_on";
  m_bAlertOn =
      !engine::settings::Has(kAlertSwitchKey) || engine::settings::Int(kAlertSwitchKey) > 0;
}

void APIBase::Update() { engine::notifications::ShowDue(); }

void APIBase::Paused(bool pause) {
  engine::Trace(FormatText("**** OnApplicationPause:{0} alert:{1}", pause, m_bAlertOn));
  if (!pause) return clearAllNotification();
  if (!m_bAlertOn) return;
  if (engine::Find("BuildingManager")) {
    const auto remind = [this](const char* of, int64_t seconds, int32_t tip) {
      AlertMsg(seconds, PelmCmn::GetWarnErrTipFromMB(tip));
      if (seconds != 0) engine::Trace(FormatText("**** alerting {0}:{1}", of, seconds));
    };
    const auto builds = [](const auto& work) {
      return work.nType7 == BuildState::CONSTRUCTION || work.nType7 == BuildState::UPGRADE;
    };
    remind("Building", SecondsToFirstEnd(BuildingManager::BuildingTeMap, builds),
           MB_TEXT::ALERT_MSG_BUILDING_IS_READY);
    remind("Tech",
           SecondsToFirstEnd(TechnologyManager::instance().ResearchingTechMap,
                             [](const auto&) { return true; }),
           MB_TEXT::ALERT_MSG_TECH_IS_READY);
  }
  for (const auto [days, tip] : kAbsences)
    AlertMsg(days * 24 * 60 * 60, PelmCmn::GetWarnErrTipFromMB(tip));
  // All in one go, as the player may just be glancing elsewhere.
  if (!planned_.empty())
    engine::settings::SetText(kPlannedAlerts,
                              engine::settings::Text(kPlannedAlerts) + std::exchange(planned_, ""));
}

void APIBase::AlertMsg(int64_t sec, const std::string& msg) {
  if (sec < 1 || msg == kMissingTip) return;
  if (engine::RunsOn() == engine::Device::kIphone) do_cmd("alert", FormatText("{0} {1}", sec, msg));
  if (engine::RunsOn() != engine::Device::kAndroid) return;
  const bool sound = engine::settings::Int("setting_alert_sound_on") > 0;
  planned_ += "," + std::to_string(engine::notifications::Schedule(sec, {"Quendirt", msg, sound}));
}

void APIBase::clearAllNotification() {
  if (engine::RunsOn() == engine::Device::kIphone) do_cmd("cancelalert", "");
  if (engine::RunsOn() != engine::Device::kAndroid) return;
  std::istringstream parts(engine::settings::Text(kPlannedAlerts));
  for (std::string part; std::getline(parts, part, ',');) {
    int32_t id = 0;
    if (std::istringstream(part) >> id) engine::notifications::Cancel(id);
  }
  engine::settings::Remove(kPlannedAlerts);
}

void APIBase::OnAlertSwitcherValueChanged(bool val) {
  engine::Trace(FormatText("**** alert is :{0}", val));
  m_bAlertOn = val;
}

void APIBase::receiveYaoQianShuWaterTime(int32_t sec) {
  UpdateEarliest("m_nYaoQianShuWaterTime", m_nYaoQianShuWaterTime, sec);
}

void APIBase::receiveYaoQianShuOverTime(int32_t sec) {
  UpdateEarliest("m_nYaoQianShuOverTime", m_nYaoQianShuOverTime, sec);
}
