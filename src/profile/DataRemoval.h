#pragma once

namespace profile
{

/// Deletes all that is stored of the player, and holds to it: a mark on the disk comes first and stays until
/// a later start has deleted once more, so nothing that was still in memory brings anything back.
void RemoveStoredData();

/// At the beginning of a run, before anybody reads anything: finishes a removal that finds its mark.
void FinishRemoval();

} // namespace profile
