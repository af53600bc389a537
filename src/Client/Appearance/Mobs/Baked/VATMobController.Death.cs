using Qel;

namespace Selvane;

// Dying: a corpse sinks into the ground once there is nothing to take from it, a broken door vanishes.
public sealed partial class VATMobController
{
    const float UsualDeathSeconds = 1.5f;

    public static bool CorpseSink { get; set; } = true;
    public static float CorpseSinkAfter { get; set; } = 10;
    public static float CorpseSinkSeconds { get; set; } = 12;
    public static float CorpseSinkDepth { get; set; } = 3.5f;
    /// <summary>Seconds from the end of a door's breaking until it is gone.</summary>
    public static float DoorHideAfter { get; set; } = 0.2f;
    /// <summary>A creature with one of these in its name is a door.</summary>
    public static string[] DoorNames { get; set; } = ["Door_", "Gate", "breakgate"];

    bool hasCried, isHidden;
    bool? isDoor;
    float deadFor;
    Vector3? placeBeforeSinking;

    void LieDead(float seconds)
    {
        if (!hasCried && Ear is not null)
        {
            hasCried = true;
            PlayPooled(deathSound, 1, soundAudibleDistance);
            QelMobOndaraFx.OnMobDied(Object);
        }
        if (State != St.Dead) Enter(St.Dead, dieClip);
        // Only a model below the creature's own object can go without taking the creature's place along.
        if (!CorpseSink || vat!.Object == Object) return;
        deadFor += seconds;
        if (isDoor ??= IsDoorName(Object.Root.Name) || IsDoorName(vat.Name)) HideBrokenDoor();
        else SinkCorpse();
    }

    void BeAlive()
    {
        hasCried = false;
        deadFor = 0;
        RestoreCorpse();
        if (State != St.Dead) return;
        EnterStd();
        QelMobOndaraFx.OnMobRevived(Object);
    }

    static bool IsDoorName(string name) => DoorNames.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase));

    void HideBrokenDoor()
    {
        if (!isHidden && deadFor >= DeathSeconds() + DoorHideAfter) SetHidden(true);
    }

    float DeathSeconds() => dieClip is null ? UsualDeathSeconds : vat!.clips.Find(clip => clip.name == dieClip).length;

    void SetHidden(bool hidden)
    {
        isHidden = hidden;
        // Not by their ordinary switch, which a shadow sets anew in every frame.
        foreach (var renderer in vat.Live()?.Object.GetAllInChildren<Renderer>(inactive: true) ?? []) renderer.ForcedOff = hidden;
    }

    void SinkCorpse()
    {
        if (deadFor < CorpseSinkAfter || GetInParents<SelvaneNode>()?.CheckBooleanProperty("lootable") is true) return;
        var share = Maths.Clamp01((deadFor - CorpseSinkAfter) / MathF.Max(CorpseSinkSeconds, 0.1f));
        var depth = share * CorpseSinkDepth / MathF.Max(Object.Scale.Y, 0.01f);
        vat!.Object.LocalPosition = (placeBeforeSinking ??= vat.Object.LocalPosition) + Vector3.Down * depth;
    }

    void RestoreCorpse()
    {
        if (placeBeforeSinking is { } place) vat.Live()?.Object.LocalPosition = place;
        placeBeforeSinking = null;
        if (isHidden) SetHidden(false);
    }
}
