// The active timed statuses: the player's own and those of the whole server. The client never ends
// one itself: even when its time is up, it waits for the server to say so.
#pragma once
#include <unordered_map>

#include "net/bytes.h"
#include "protocol/player.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class KingdomStatusManager : public Manager<KingdomStatusManager> {
 public:
  std::unordered_map<uint64_t, Running<StatusUnit>> KingdomStatusMap;  // by event
  std::unordered_map<uint32_t, Running<SystemStatus>> EventStatusMap;  // by status

  // By STATUS_DETAIL_TYPE; all zero if the status isn't active.
  Running<StatusUnit> GetStatus(uint32_t status_id) const;
  int32_t GetProtectStatus() const;  // seconds that the shield will last; 0 or less: no shield
  void RemoveProtectStatus();        // given

  // Bonuses as fractions, 0 if none is active. A resource is named by the building that makes it.
  float GetStatusAddRate(uint32_t res_type) const;  // `res_type` 9 is the speed of marches
  float GetCollectAccRate() const;
  float Rate(uint32_t status_id) const;  // the bonus of any other status, by STATUS_DETAIL_TYPE

  void ReqStatusInfo();
  void ReqEventStatus();
  void ReqStatusInfoRst(Body body);
  void NewStatus(Body body);
  void StatusFinish(Body body);
  void ReqEventStatusRst(Body body);
};
