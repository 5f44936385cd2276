// Fills lists with rows. They are filled again whenever their data change.
#pragma once
#include <string>

#include "config/text_format.h"
#include "shell/engine_names.h"

// Replaces the list's rows by one for each entry, in order. They are named item00, item01 ...
//   FillRows<QuestItem>(*quest_list, quests);                // calls row.InitialData(quest)
//   FillRows<QuestItem>(*quest_list, quests, [&](QuestItem& row, const Quest& quest) { ... });
template <class Row, class Entries, class Fill>
void FillRows(List& list, const Entries& entries, const Fill& fill) {
  list.Clear();
  int index = 0;
  for (const auto& entry : entries) fill(list.Row<Row>(FormatText("item{0:D2}", index++)), entry);
}

template <class Row, class Entries>
void FillRows(List& list, const Entries& entries) {
  FillRows<Row>(list, entries, [](Row& row, const auto& entry) { row.InitialData(entry); });
}

// One more row, for a list that is made of several kinds of entries:
//   for (const Order& order : running) NextRow<OrderItem>(*order_list).InitialData(order);
template <class Row>
Row& NextRow(List& list) {
  return list.Row<Row>(FormatText("item{0:D2}", list.object().children().size()));
}

// For the pages of a long list: makes `slots` rows the first time, and from then on only fills,
// shows or hides them. Entries beyond them are not shown.
template <class Row, class Entries, class Fill>
void RefillRows(List& list, const Entries& entries, size_t slots, const Fill& fill_by_index) {
  const auto& rows = list.object().children();
  for (size_t i = rows.size(); i < slots; i++) list.AddRow(FormatText("item{0:D2}", i));
  for (size_t i = 0; i < rows.size(); i++) {
    rows[i]->Show(i < entries.size());
    if (Row* row = rows[i]->Get<Row>(); row && i < entries.size()) fill_by_index(*row, i);
  }
}

template <class Row, class Entries>
void RefillRows(List& list, const Entries& entries, size_t slots) {
  RefillRows<Row>(list, entries, slots, [&](Row& row, size_t i) { row.InitialData(entries[i]); });
}
