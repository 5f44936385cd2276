#pragma once

void AddCampaignFeature();
