// The leaderboards: four tabs with their champions, and a board behind each.
#pragma once
#include "config/labels.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"
#include "social/ranks/rank_items.h"

class RankWin : public Window {
 public:
  enum RankType { NONE = 0, MAX_POWER = 1, TOTAL_POWER = 2, CAMPAIGN = 3, TROOP_KILL = 4 };
  static constexpr const char* kPath = "Rank/RankWin";
  static constexpr int32_t item_num_max = 10;  // rows on a page
  static RankWin& OpenWindow();
  void Created() override;

  void InitialCampaignData();  // shows each board's champion on its tab
  void OpenRankPanel(Object* tab_obj);
  void OpenForceHelp();

  void InitialData();  // draws the board that was asked for last
  void Refresh() override;
  void AskAgain() override;
  void CloseForcePanel() { ClosePanel(*force_obj); }
  void CloseVPPanel() { ClosePanel(*vp_obj); }
  void CloseTroopKillPanel() { ClosePanel(*troop_kill_obj); }

  // The period of the kills. Each option's object is named after its text.
  void PopOffering() { kill_type_obj->Show(!kill_type_obj->shown()); }
  void SelectKillType(Object* obj);

  Field<Object> rank_tab_panel, turn_page_obj, max_force_title, total_force_title;
  Field<ChampionRankItem> max_force_tab, total_force_tab, vp_tab, troop_kill_tab;
  Field<Object> force_obj, vp_obj, troop_kill_obj, kill_type_obj;
  Field<ForceRankItem> my_force_item, my_troop_kill_item;
  Field<VpRankItem> my_vp_item;
  Field<Scroll> force_panel, vp_panel, troop_kill_panel;
  Field<List> force_grid, vp_grid, troop_kill_grid;
  Field<Label> kill_type_label;
  Field<Pager> pager;
  BOOST_DESCRIBE_CLASS(RankWin, (Window),
                       (InitialData, OpenRankPanel, OpenForceHelp, CloseForcePanel, CloseVPPanel,
                        CloseTroopKillPanel, PopOffering, SelectKillType, rank_tab_panel,
                        turn_page_obj, max_force_title, total_force_title, max_force_tab,
                        total_force_tab, vp_tab, troop_kill_tab, force_obj, vp_obj, troop_kill_obj,
                        kill_type_obj, my_force_item, my_troop_kill_item, my_vp_item, force_panel,
                        vp_panel, troop_kill_panel, force_grid, vp_grid, troop_kill_grid,
                        kill_type_label, pager),
                       (), ())

 private:
  uint32_t TotalRows() const;
  void GetRankData();
  void SetPeriod(const std::string& name);
  template <class Item, class Row>
  void ShowBoard(Object& board, Scroll& panel, List& grid, const std::vector<Row>& rows,
                 Item& own_item, const Row& own);
  void ClosePanel(Object& board);

  RankType now_rank_type = NONE;
  uint32_t troop_kill_type = TROOP_KILL_TYPE::HISTORY;
};
