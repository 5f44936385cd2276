#include "config/load/loader.h"
#include "config/player_facts.h"

std::vector<Loader> ResearchLoaders() {
  return std::vector<Loader>{
      Map("skill", &Tables::SkillInfo_Map, &SkillInfo::ExcelID, &SkillInfo::SkillLevel,
          {{0, &SkillInfo::ExcelID},
           {1, &SkillInfo::SkillLevel},
           {2, &SkillInfo::Name},
           {3, &SkillInfo::CharLevel},
           {4, &SkillInfo::Effect},
           {5, &SkillInfo::Diamond},
           {6, &SkillInfo::ItemID, Piece(0, 2)},
           {6, &SkillInfo::ItemNum, Piece(1, 2)}}),
      Map("skill_desc", &Tables::SkillDesc_Map, &SkillDesc::SkillID,
          {{0, &SkillDesc::SkillID},
           {1, &SkillDesc::Name},
           {2, &SkillDesc::Desc},
           {3, &SkillDesc::IconName}}),
      Values("skill_cfg", {{0, &Tables::ResetSkillDiamond}}),
      Map("technology", &Tables::TechInfo_Map, &TechInfo::ExcelID, &TechInfo::TechLevel,
          {{0, &TechInfo::ExcelID},
           {1, &TechInfo::Name},
           {2, &TechInfo::TechLevel},
           {3, &TechInfo::UniversityLevel},
           {4, &TechInfo::ResearchTime},
           {5, &TechInfo::Iron},
           {6, &TechInfo::Oil},
           {7, &TechInfo::Silicon},
           {8, &TechInfo::Gold},
           {9, &TechInfo::Effect},
           {10, &TechInfo::Diamond},
           {11, &TechInfo::DevelopPoint}}),
      Map("technology_desc", &Tables::TechDesc_Map, &TechDesc::ExcelID,
          {{0, &TechDesc::ExcelID},
           {1, &TechDesc::Name},
           {2, &TechDesc::Desc},
           {3, &TechDesc::IconName}}),
      Map("magic_desc", &Tables::SpecialTechDesc_Map, &SpecialTechDesc::ID,
          {{0, &SpecialTechDesc::ID},
           {1, &SpecialTechDesc::Name},
           {2, &SpecialTechDesc::SimpleDesc},
           {3, &SpecialTechDesc::Desc},
           {4, &SpecialTechDesc::TechIcon}}),
      Map("magic", &Tables::SpecialTechInfo_Map, &SpecialTechInfo::KeyID,
          {{0, [](SpecialTechInfo& row, std::string_view cell) { row.KeyID = cell; }},
           {2, [](SpecialTechInfo& row, std::string_view cell) { (row.KeyID += "_") += cell; }},
           {0, &SpecialTechInfo::ID},
           {1, &SpecialTechInfo::TechName},
           {2, &SpecialTechInfo::TechLevel},
           {3, &SpecialTechInfo::CastleLevel},
           {4, &SpecialTechInfo::ResearchTime},
           {5, &SpecialTechInfo::Iron},
           {6, &SpecialTechInfo::Oil},
           {7, &SpecialTechInfo::Silicon},
           {8, &SpecialTechInfo::Gold},
           {9, &SpecialTechInfo::Medal, Piece(1, 4)},
           {9, &SpecialTechInfo::BluePrint, Piece(3, 4)},
           {10, &SpecialTechInfo::Attack},
           {11, &SpecialTechInfo::Rate},
           {12, &SpecialTechInfo::Force},
           {13, &SpecialTechInfo::InstantGems},
           {14, &SpecialTechInfo::DevelopScore}}),
  };
}

namespace PelmCmn {

const SkillInfo& GetSkillInfoFromMb(uint32_t ID, uint32_t Level, const Tables& tables) {
  return Find(Find(tables.SkillInfo_Map, ID), Level);
}

const SkillDesc& GetSkillDescFromMb(uint32_t ID, const Tables& tables) {
  return Find(tables.SkillDesc_Map, ID);
}

const TechInfo& GetTechInfoFromMb(uint32_t ID, uint32_t Level, const Tables& tables) {
  return Find(Find(tables.TechInfo_Map, ID), Level);
}

const TechDesc& GetTechDescFromMb(uint32_t ID, const Tables& tables) {
  return Find(tables.TechDesc_Map, ID);
}

const SpecialTechInfo& GetSpecialTechInfoFromMb(uint32_t ID, uint32_t Level, const Tables& tables) {
  return Find(tables.SpecialTechInfo_Map, PairKey(ID, Level));
}

const SpecialTechDesc& GetSpecialTechDescFromMb(uint32_t ID, const Tables& tables) {
  return Find(tables.SpecialTechDesc_Map, ID);
}

float GetTechEffect(uint32_t ID) {
  return GetTechInfoFromMb(ID, player_facts.research_level(ID)).Effect;
}

}  // namespace PelmCmn
