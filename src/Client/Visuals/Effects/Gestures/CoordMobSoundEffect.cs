namespace Selvane;

/// <summary>Lets a character cry out in its own voice.</summary>
public sealed class CoordMobSoundEffect : CharacterEffect
{
    public MobSoundEvent soundEvent;

    public override void CancelCoordEffect() => BreakOff();

    protected override void Begin()
    {
        ReadCastingMod();
        RunWhenDue();
    }

    protected override void Run()
    {
        Subject?.Body.Get<MobSoundSet>()?.PlaySoundEvent(soundEvent);
        EndAfter(duration);
    }
}
