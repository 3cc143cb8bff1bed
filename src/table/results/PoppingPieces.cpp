#include "table/results/PoppingPieces.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace table
{

void PoppingPieces::OnEnabled()
{
    auto& chance = GetHost().ShowChance();
    for (engine::Object* piece : Owner().ChildList())
    {
        engine::Tween::KillMoving(*piece);
        piece->Place().SetScale(0);
        engine::Tween::Scale(*piece, 1, chance.Range(0.4f, 0.7f), engine::Ease::OutBack)
            .After(chance.Range(0.2f, 0.9f))
            .RealTime();
    }
}

} // namespace table

template struct engine::Registered<table::PoppingPieces>;
