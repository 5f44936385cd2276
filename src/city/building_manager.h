// The player's city: its buildings, the work under way on them, and the requests that change them.
// It also opens the windows behind the main screen's shortcuts.
//
//   BuildingManager::instance().ReqBuild(type, slot);
//   if (BuildingManager::CastleLevel >= 5) ...
#pragma once
#include <map>
#include <vector>

#include "city/view/city_building.h"
#include "city/view/res_building.h"
#include "net/bytes.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class BuildingManager : public Manager<BuildingManager> {
 public:
  // ---- what the server said
  static inline uint32_t& CastleLevel = PerLogin<uint32_t>();
  static inline uint32_t& UniversityLevel = PerLogin<uint32_t>();
  static inline uint32_t& WareHouseLevel = PerLogin<uint32_t>();
  static inline uint32_t& CityWallLevel = PerLogin<uint32_t>();
  static inline uint32_t& WorkShopLevel = PerLogin<uint32_t>();
  static inline uint32_t& MarketLevel = PerLogin<uint32_t>();
  static inline uint32_t& MechPlantLevel = PerLogin<uint32_t>();
  // Work under way, by event id; then the plots of mints and of other resources, by slot.
  static inline auto& BuildingTeMap = PerLogin<std::map<uint64_t, Running<BuildingTEUnit>>>();
  static inline auto& Mint_Map = PerLogin<std::map<uint32_t, Ref<ResBuilding>>>();
  static inline auto& Res_Map = PerLogin<std::map<uint32_t, Ref<ResBuilding>>>();
  static constexpr uint32_t MintNum = 5, ResNum = 30;
  // This machine's clock minus the server's, in seconds.
  static inline int64_t& WorldTimeModify = PerLogin<int64_t>();

  // Null for a type that has no object, and for an unknown slot.
  PlotBuilding* FindBuilding(uint32_t building_type, uint32_t auto_id);
  std::vector<BuildingStateInfo> GetAllBuildingState();
  int32_t GetBuildingNum(uint32_t building_sort);         // only for fields and mints
  uint32_t CalResProduction(uint32_t type);               // per hour
  uint32_t CalResCapacity(uint32_t type);                 // without the storage technology
  bool CheckCanBuild(uint32_t excel_id, uint32_t level);  // whether it can be upgraded from `level`

  // ---- what the player does
  void ReqBuild(uint32_t building_type, uint32_t auto_id);  // builds, or upgrades by one level
  void ReqInstantBuild(uint32_t building_type, uint32_t auto_id);  // for diamonds; asks first
  void SureInstantBuild(uint32_t building_type, uint32_t auto_id);
  void CancelBuild(uint64_t event_id);
  void DestroyBuilding(uint32_t auto_id);
  void ChangeResBuildingType(uint32_t auto_id, uint32_t to_res_type);
  void BuyBuildQueue();  // asks first
  void SureBuyBuildQueue();

  // ---- called by other features
  void InitialBuildingState();  // resets the states before a new login fetches the lists
  void ProcessAcceRst(uint64_t event_id, uint32_t acc_time);  // an item took that many seconds off
  void ShowBuildingQueue();
  void CheckHalfTime();
  void RefreshMaxForce(uint32_t max_force);
  void ShowDrawBtn(bool show);  // given
  void ShowDrawAnim();
  void CloseDrawAnim();
  void CheckLimitShopAnim(bool visible);
  void ShowLimitShopChange(bool show, uint32_t type, uint32_t item_id);

  // ---- shortcuts of the main screen; each opens a window
  void OpenArmyInfoWin();
  void OpenAircraftCarrierWin();
  void OpenDestroyerWin();
  void OpenDrawWin();
  void OpenEnergyWin();  // given
  void OpenEventWin();
  void OpenFreeGemWin();
  void OpenItemsWin();
  void OpenKingdomStatusWin();
  void OpenKingdomStatusBuildPanel();
  void OpenMessageWin();
  void OpenOceanTradeWin();
  void OpenRechargeWin();
  void OpenSettingWin();  // given
  void OpenVIPInfoWin();  // given
  void OpenVP();
  void ShowForceIntro();
  void OpenShaoTaWin();  // given
  void OpenArenaWin();
  void OpenWC();
  void OpenContinuesLoginWin();
  void OpenLimitShopWin();
  void OpenRechargeEvent();
  void OpenTradeMarketWin();  // given
  void OpenTradeMarket();     // given
  void OpenWorkShopWin();
  void OpenUniversityWin();
  void OpenBarrackWin(uint32_t AutoID);
  void OpenTrainWin();            // the first barracks, at its soldiers' tab
  void OpenJinKuangExplainWin();  // given
  void OpenGoldMineWin(Object& mint);

  // ---- replies
  void ProcessBuidingList(Body body);
  void ProcessBuidTeList(Body body);
  void ReqBuidRst(Body body);
  void ReqInstantBuildRst(Body body);
  void ProcessBuidFinish(Body body);
  void CancelBuildRst(Body body);
  void DestroyBuildingRst(Body body);
  void BuyBuildQueueRst(Body body);
  void ChangeResBuildingTypeRst(Body body);
  void BeginWorldTimeCutDown(Body body);

  void Created() override;
  void Start() override;
  Routine WorldTimeCutDown();
  Routine LimitShopMarquee();

  Field<CityBuilding> CastleObj, UniversityObj, WareHouseObj, BarrackObj1, BarrackObj2, MechPlant,
      WorkShopObj, MarketObj;
  Field<Object> MintObj;  // holds "Mint0" to "Mint4"
  Field<Object> ResObj;   // holds "Tile0" to "Tile29"
  Field<Label> WorldTime, max_force_label, BuildQueue_label;
  Field<Object> DrawBtn, FreeGemBtn, TimeHalfIcon, LimitShopObj;
  Field<Sprite> LimitItemIcon;

  // A list holds at most 52 names, so the fields are in the second one.
  BOOST_DESCRIBE_CLASS(BuildingManager, (),
                       (Start, OpenUniversityWin, CheckHalfTime, ShowBuildingQueue, BuyBuildQueue,
                        OpenArmyInfoWin, OpenAircraftCarrierWin, OpenDestroyerWin, OpenDrawWin,
                        OpenEnergyWin, OpenEventWin, OpenFreeGemWin, OpenItemsWin,
                        OpenKingdomStatusWin, OpenKingdomStatusBuildPanel, OpenMessageWin,
                        OpenOceanTradeWin, OpenRechargeWin, OpenSettingWin, OpenVIPInfoWin, OpenVP,
                        ShowForceIntro, OpenShaoTaWin, OpenArenaWin, OpenWC, OpenContinuesLoginWin,
                        OpenLimitShopWin, OpenRechargeEvent, OpenTradeMarketWin, OpenTradeMarket,
                        OpenWorkShopWin, OpenTrainWin, OpenJinKuangExplainWin, OpenGoldMineWin),
                       (CastleObj, UniversityObj, WareHouseObj, BarrackObj1, BarrackObj2, MechPlant,
                        WorkShopObj, MarketObj, MintObj, ResObj, WorldTime, max_force_label,
                        BuildQueue_label, DrawBtn, FreeGemBtn, TimeHalfIcon, LimitShopObj,
                        LimitItemIcon),
                       ())

 private:
  void GetBuildingList();
  void GetBuildingTEList();
  void GetWorldTime();

  void InitialResTile(uint32_t castle_level);  // unlocks the plots that this level allows
  uint32_t SumOfPlots(uint32_t ResBuilding::*part, uint32_t type);

  void StoreEvent(const BuildingTEUnit& event);  // stores an event that the server sent
  void CountDown(uint64_t event_id);             // shows a stored event on its building
  void RefreshResource(uint32_t iron, uint32_t oil, uint32_t silicon);  // deducts the cost
  void FinishBuilding(uint32_t building_type, uint32_t auto_id, uint32_t kind);
  void ManageFreeGemBtn();
};
