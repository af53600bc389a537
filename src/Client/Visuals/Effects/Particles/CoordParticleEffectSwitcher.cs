/*
 * Picks one of two templates by a character's level, makes a copy of it and executes the effects
 * inside with the switcher's own props. The copy is kept in spawned, and a routine waits until it
 * is destroyed before the switcher ends itself. A cancel, or another Begin, first stops that
 * routine and removes the copy.
 */
namespace Selvane;

/// <summary>Plays one of two effects: the grander one for characters of a high level.</summary>
public sealed class CoordParticleEffectSwitcher : CharacterEffect
{
    public Template? normalEffectPrefab, prestigeEffectPrefab;
    public int prestigeThreshold = 100;
    /// <summary>Otherwise the target's level counts.</summary>
    public bool useCasterForLevel = true;
    public string levelPropertyName = "level";
    public bool logChoiceOnce;

    SceneObject? spawned;
    bool logged;

    OID? Judged => useCasterForLevel ? casterOid : targetOid;

    public override void CancelCoordEffect() => BreakOff();

    protected override void Begin()
    {
        TakeCasterForMissingTarget();
        CancelSpawned();
        // Also null when only the prestige template is set and the level is too low for it.
        if (ChoosePrefab() is not { } template)
        {
            Log.Warning($"{nameof(CoordParticleEffectSwitcher)} on \"{Name}\": no template is assigned.");
            EndAfter(duration);
            return;
        }
        spawned = template.Make();
        foreach (var effect in spawned.GetAllInChildren<CoordinatedEffect>())
        {
            // Only the switcher can be cancelled by the server; its effects must not sign off in anybody's name.
            effect.id = -1;
            effect.Execute(props!);
        }
        StartRoutine(EndWith(spawned));
        if (!logChoiceOnce || logged) return;
        logged = true;
        Log.Info($"[Switcher] Chosen: {(template == prestigeEffectPrefab ? "PRESTIGE" : "NORMAL")} for OID {Judged}");
    }

    protected override void BreakOff()
    {
        CancelSpawned();
        base.BreakOff();
    }

    /// <summary>
    /// An unreadable level is null, and null &gt;= 100 is false, so it leads to the normal
    /// template; a level of exactly 100 gets the prestige one.
    /// </summary>
    Template? ChoosePrefab() => prestigeEffectPrefab is not null && ReadLevel() >= prestigeThreshold ? prestigeEffectPrefab : normalEffectPrefab;

    int? ReadLevel()
    {
        if (ClientAPI.WorldManager.GetObjectNode(Judged) is not { } node) return null;
        foreach (var key in (string[])[levelPropertyName, "Level", "playerLevel", "levelId"])
            if (node.PropertyExists(key) && int.TryParse(node.GetProperty(key).ToString(), out var level)) return level;
        return null;
    }

    IEnumerable<Wait?> EndWith(SceneObject chosen)
    {
        yield return Wait.Until(() => chosen.Destroyed);
        EndAfter(duration);
    }

    void CancelSpawned()
    {
        // Must come before the Destroy below, or EndWith would see the copy gone and call
        // EndAfter.
        StopRoutines();
        if (spawned.Live() is not { } chosen) return;
        foreach (var effect in chosen.GetAllInChildren<CoordinatedEffect>()) effect.CancelCoordEffect();
        chosen.Destroy();
    }
}
