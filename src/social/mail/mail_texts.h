// What rows and the reading pane make of a mail's bytes.
#pragma once

#include "protocol/mail.h"
#include "quests/quest_reward.h"
#include "shell/parts/rewards.h"

std::string OneLine(Body bytes);  // a title or a name: one line, its colour marks made text
std::string FromSystemLine();
std::string FromLine(const MailUnit& mail, bool with_guild);

// From "kind*count*id,kind*count*id". What is unknown or no number is left out. An award of
// soldiers has their level as a fourth number.
std::vector<Reward> ReadAwardText(std::string_view text);
std::vector<Reward> ReadLootText(std::string_view text);
QuestReward QuestRewardIn(std::string_view award_text);  // for those who tell it in words
