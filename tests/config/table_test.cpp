#include "config/table.h"

#include <gtest/gtest.h>

TEST(Table, Dummy) {}
