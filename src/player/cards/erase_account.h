// Removes a player from a list of records that begin with the account's id.
#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

template <class Row>
void EraseAccount(std::vector<Row>& rows, uint64_t account_id) {
  const auto row = std::ranges::find(rows, account_id, &Row::nAccountID1);
  if (row != rows.end()) rows.erase(row);
}
