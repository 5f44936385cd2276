#pragma once

void AddExpeditionFeature();
