#include "config/update/table_index.h"

#include <set>

#include "config/load/cell_rules.h"
#include "config/load/table.h"

std::vector<UpdateEntryData> ReadTableIndex(std::string text) {
  const Table table = MBDeal::readMBFromBytes(std::move(text));
  if (table.Columns() < 9) throw TableError("the index of tables has too few columns");
  std::vector<UpdateEntryData> entries;
  std::set<std::string> ids;
  for (size_t row = 0; row < table.Rows(); ++row) {
    UpdateEntryData entry{.tableID = std::string(table.Cell(row, 1)),
                          .filePath = std::string(table.Cell(row, 2)) + ".txt",
                          .checksum = std::string(table.Cell(row, 8))};
    entry.fileName = entry.filePath.substr(entry.filePath.rfind('/') + 1);
    int32_t use = 0;
    ReadCell(table.Cell(row, 5), {}, use);
    entry.useType = static_cast<UseType>(use);
    if (entry.tableID.empty() || !ids.insert(entry.tableID).second) {
      throw TableError("the index of tables is wrong in line " + std::to_string(row + 2));
    }
    entries.push_back(std::move(entry));
  }
  return entries;
}
