using Selvane;

namespace Qel;

/// <summary>From its first moment on the game learns to read what every start reads, while the window opens.</summary>
static class RecordsAhead
{
    [OnLoad(LoadPhase.Reset, -995)]
    static void Begin()
    {
        if (Clock.SteppedBy is null) Json.Learn(typeof(MapDescription), typeof(QualityPreset), typeof(GeneralSettings), typeof(CombatSettings));
    }
}
