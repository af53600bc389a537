/*
 * Fills the hall's character pedestals with the account's bodies and decides which of them are
 * shown. A rebuild runs as a routine: it waits for the manager's list, clears the last build,
 * stands one body after another, then returns to the overview. The two dictionaries keyed by
 * pedestal carry the result to picking, focusing and seating. Visibility is worked out afresh from
 * the opening flight and the focused pedestal, so it has to be applied again whenever either
 * changes.
 */
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>How the stage treats the bodies' habit to be drawn more coarsely from afar.</summary>
public enum StageLodPolicy
{
    Disable = 0,
    ExtendDistance = 1,
    Leave = 2,
}

// The bodies on the pedestals.
public sealed partial class QelCharacterStage
{
    public bool hideOthersWhenFocused = true, hideCharactersDuringIntro = true;
    /// <summary>How far the camera has flown when the bodies appear, 0 to 1.</summary>
    public float introRevealAtProgress = 0.85f;
    /// <summary>The frames between two bodies, so that a full roster does not stall one frame.</summary>
    public int framesBetweenSpawns = 1;
    public StageLodPolicy lodPolicy;
    /// <summary>The distance from which on a body counts as far away under <see cref="StageLodPolicy.ExtendDistance"/>.</summary>
    public float lodDistanceOverride = 4000;
    public bool forceAlwaysAnimate = true;

    readonly Dictionary<QelCharacterStageAnchor, SceneObject> spawned = [];
    /// <summary>The character of each pedestal, also one whose body could not be built.</summary>
    readonly Dictionary<QelCharacterStageAnchor, CharacterEntry> entryByAnchor = [];
    List<CharacterEntry> builtFrom = [];
    Routine? buildRoutine;
    /// <summary>The player has made a character, and wants to go on with it as soon as it stands there.</summary>
    bool awaitsNewcomer;
    bool introRevealDone;

    /// <summary>How many pedestals have a character.</summary>
    public int OccupiedCount => entryByAnchor.Count;

    /// <summary>
    /// Compares order as well as content, so two swapped characters count as a change. A list that
    /// has not arrived yet does not.
    /// </summary>
    bool RosterChanged => manager.Live()?.characterEntries is { } entries && !entries.SequenceEqual(builtFrom);

    public CharacterEntry? EntryFor(QelCharacterStageAnchor? anchor) => anchor is null ? null : entryByAnchor.GetValueOrDefault(anchor);

    public SceneObject? ModelOn(QelCharacterStageAnchor anchor) => spawned.GetValueOrDefault(anchor).Live();

    /// <summary>
    /// Stops a build that is still running, since two routines would otherwise fill the same
    /// pedestals.
    /// </summary>
    public void Rebuild()
    {
        if (!IsActive) return;
        buildRoutine?.Stop();
        buildRoutine = StartRoutine(BuildWhenReady());
    }

    public void RebuildIfRosterChanged()
    {
        if (RosterChanged) Rebuild();
    }

    IEnumerable<Wait?> BuildWhenReady()
    {
        while (manager.Live()?.characterEntries is null) yield return Wait.NextFrame;
        ClearSpawned();
        ClearCreationLeftovers();
        // A copy, so that changes the manager makes to its own list still show up in the
        // comparison with it.
        builtFrom = [.. manager!.characterEntries!];
        var pedestals = CharacterPedestals();
        if (builtFrom.Count > pedestals.Count)
        {
            Log.Error($"{Tag}{builtFrom.Count} characters on the account but only {pedestals.Count} character pedestal(s) — "
                + $"{builtFrom.Count - pedestals.Count} will not be shown. Add more anchors to the stage.");
        }
        // Pairs by position and ends with the shorter list: five characters on three pedestals
        // leave the last two out.
        foreach (var (pedestal, entry) in pedestals.Zip(builtFrom))
        {
            Stand(entry, pedestal);
            yield return Wait.Frames(Math.Max(1, framesBetweenSpawns));
        }
        // Clearing has emptied the collider lookup, so the creation pedestal must be entered again
        // to take clicks.
        if (CreatePedestal is { } forge) RegisterClickVolume(forge);
        SolveOverviewPose();
        GoToOverview();
        // Must follow the return to the overview, which drops the focus. When no pedestal matches,
        // Focus gets null and does nothing.
        if (awaitsNewcomer) Focus(pedestals.Find(pedestal => EntryFor(pedestal) == manager.characterSelected), instant: false);
        awaitsNewcomer = false;
    }

    void Stand(CharacterEntry entry, QelCharacterStageAnchor pedestal)
    {
        // Entered before the build, so a pedestal whose body fails still counts as occupied.
        entryByAnchor[pedestal] = entry;
        if (BuildModel(entry, pedestal) is not { } model) return;
        spawned[pedestal] = model;
        ApplyStageLodPolicy(model);
        RegisterClickVolume(pedestal);
        ApplyModelVisibility();
    }

    SceneObject? BuildModel(CharacterEntry entry, QelCharacterStageAnchor pedestal)
    {
        // Marks where the new children begin: if there were two and a failed build leaves five,
        // only the last three are destroyed.
        var before = pedestal.Object.Children.Count;
        try
        {
            return manager!.BuildCharacterForEntry(entry, pedestal.Object);
        }
        catch (Exception fault)
        {
            var name = entry.ContainsKey("characterName") ? entry.Text("characterName") : "a character";
            Log.Error($"{Tag}{name} could not be built on pedestal {pedestal.slotIndex}; the rest of the roster still stands. {fault}");
            foreach (var part in pedestal.Object.Children.Skip(before).Reverse()) part.Destroy();
            return null;
        }
    }

    void ClearSpawned()
    {
        // Must come first, so that the seat is released while its model still exists.
        StandSeated(instant: true);
        foreach (var model in spawned.Values) model.Live()?.Destroy();
        spawned.Clear();
        entryByAnchor.Clear();
        anchorByCollider.Clear();
        focused = null;
    }

    void ClearCreationLeftovers()
    {
        if (manager.Live()?.spawnPosition.Live()?.Children.ToArray() is not { Length: > 0 } leftovers) return;
        foreach (var model in leftovers) model.Destroy();
        manager!.character = null;
        Note($"Cleared {leftovers.Length} leftover creation model(s) from the spawn point.");
    }

    void RevealAfterIntro()
    {
        // Without a live intro camera IntroLanded is true, so the progress is read only when there
        // is one. At the default, 0.5 keeps waiting and 0.85 reveals.
        if (introRevealDone || !IntroLanded && introCamera!.IntroProgress < introRevealAtProgress) return;
        introRevealDone = true;
        ApplyModelVisibility();
    }

    void ApplyModelVisibility()
    {
        var areHiddenByIntro = hideCharactersDuringIntro && !introRevealDone;
        foreach (var (pedestal, model) in spawned)
        {
            if (!model.Exists()) continue;
            if (lodPolicy == StageLodPolicy.Disable) FixDetail(model, pedestal == focused ? Detail.Close : Detail.Near);
            // During creation the focused pedestal is one that has no body here, so
            // hideOthersWhenFocused then hides the whole roster.
            model.Active = !areHiddenByIntro && (!hideOthersWhenFocused || focused is null || pedestal == focused);
        }
    }

    void ApplyStageLodPolicy(SceneObject model)
    {
        // Leave also skips the resets below, so forceAlwaysAnimate has no effect under it.
        if (lodPolicy == StageLodPolicy.Leave) return;
        if (lodPolicy == StageLodPolicy.ExtendDistance)
        {
            foreach (var detail in model.GetAllInChildren<DetailByDistance>(inactive: true))
                detail.Bulk = lodDistanceOverride / DetailByDistance.FarFrom;
        }
        foreach (var renderer in model.GetAllInChildren<Renderer>(inactive: true)) renderer.ForcedOff = false;
        foreach (var mixer in model.GetAllInChildren<ClipMixer>(inactive: true)) mixer.Speed = 1;
        foreach (var emitter in model.GetAllInChildren<ParticleEmitter>(inactive: true)) emitter.Emits = true;
        if (!forceAlwaysAnimate) return;
        foreach (var skeleton in model.GetAllInChildren<Skeleton>(inactive: true)) skeleton.EveryFrames = 1;
    }

    static void FixDetail(SceneObject model, Detail fineness)
    {
        foreach (var detail in model.GetAllInChildren<DetailByDistance>(inactive: true))
        {
            detail.Fixed = fineness;
            detail.Refit();
        }
    }
}
