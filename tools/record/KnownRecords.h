#pragma once

#include "game/GameConfigManager.h"
#include "game/dices/SmartDiceLocalSets.h"
#include "localization/LocalizationData.h"
#include "net/kavs/KAVSRecords.h"
#include "net/trvs/TRVSCacheController.h"
#include "persistence/records/FieldNames.h"
#include "profile/records/AnalyticsData.h"
#include "profile/records/ControlledRandomData.h"
#include "profile/records/GameData.h"
#include "profile/records/MatchRecords.h"
#include "profile/records/MigrationData.h"
#include "profile/records/NoOnePointGameData.h"
#include "profile/records/NotificationData.h"
#include "profile/records/RollButtonData.h"
#include "profile/records/TutorialData.h"

/// Names the fields of all that the program stores or sends in containers. A new record is added here.
inline persistence::FieldNames FindNamesOfKnownRecords(const persistence::ContainerInfo& info)
{
    using namespace profile;
    using namespace net;
    return persistence::FindFieldNames<GameData, TutorialData, AnalyticsData, ControlledRandomData,
        RollButtonData, NoOnePointGameData, MigrationData, NotificationData, RoundData, LevelData, BoardData,
        ThrownDicesData, SmartDiceData, LevelDataV1, game::GameConfig, game::SmartDiceLocalSets,
        localization::LocalizationData, CachedResourceMetaV2, CoordContentResponseModelV2,
        CoordResponseModelV2, ResourcesResponseModelV2, ResourcesRequest, TRVSCachedContentData>(info);
}
