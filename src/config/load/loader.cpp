#include "config/load/loader.h"

Loader Values(std::string name, std::vector<Column<Tables>> columns) {
  const size_t needed = ColumnsNeeded(columns);
  return {std::move(name), needed,
          [columns = std::move(columns)](const Table& table, Tables& tables, LoadPosition& at) {
            at.row = 0;
            ReadRow(table, columns, at, tables);
          }};
}
