using Selvane;

namespace Qel;

/// <summary>
/// From its first moments on the game learns to read what every start reads, while the window opens. Its realm has begun before, since the
/// login waits longer for that.
/// </summary>
static class RecordsAhead
{
    [OnLoad(StartStep.WorkAhead)]
    static void Begin()
    {
        if (Clock.SteppedBy is null)
            Json.Learn(typeof(MapDescription), typeof(GeneralSettings), typeof(CameraScenesSettings), typeof(SelvaneAllSettings),
                typeof(QualityPreset), typeof(GameServers), typeof(CombatSettings));
    }
}
