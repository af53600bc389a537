/*
 * Finds the ability behind the attack button and activates it on a press. Enabling the component
 * starts InitRoutine, which waits for the player, picks the ability id, polls Abilities until the
 * ability is there, and then sets the icon and initialized. From then on a press goes straight to
 * ActivateNow. An earlier press starts ClickThenInitAndFire, which makes sure that preparation is
 * running and waits a limited time for it.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The button that strikes: with the basic attack of the player's class, or with one ability for all. A press that comes before it is ready
/// strikes as soon as it is.
/// </summary>
public sealed class CanvasBasicAttackButton : CanvasPart
{
    const string Tag = "[AttackButton]";
    /// <summary>
    /// With 0.25 seconds between tries, the ability gets about 5 seconds to appear. The wait for
    /// the player before that has no limit.
    /// </summary>
    const int MostTries = 20;

    // In seconds.
    const float BetweenTries = 0.25f, LongestWait = 3, BetweenLooks = 0.1f;

    static readonly Wait pause = Wait.Seconds(BetweenTries);

    static readonly string[] classProperties = ["aspect", "class", "aspectId", "archetype"];

    public CanvasButton? attackButton;
    public CanvasPicture? attackIcon;

    /// <summary>The ability that is used whatever the class; below 1 for none.</summary>
    public int ManualAbilityID = -1;

    /// <summary>
    /// A class whose id is below 1 has no attack, and InitRoutine gives up on it.
    /// </summary>
    public int BanarAttackID = -1, SatyaAttackID = -1, VudedAttackID = -1, DrukaAttackID = -1, NakayudaAttackID = -1, ZirozAttackID = -1;
    public int AbikaraAttackID = -1, SamabatAttackID = 220552;

    int resolvedAbilityID = -1;
    SelvaneAbility? activeAbility;
    bool initialized;
    Routine? preparation;

    /// <summary>
    /// Keeps Prepare from starting a second InitRoutine beside one that still runs.
    /// </summary>
    bool initInProgress => preparation is { IsRunning: true };

    public void OnAttackPressed()
    {
        Log.Info($"{Tag} Attack button pressed!");
        if (initialized && activeAbility is not null)
        {
            ActivateNow();
            return;
        }
        Log.Warning(initialized
            ? $"{Tag} No active ability reference. Attempting to refetch and fire…"
            : $"{Tag} Not initialized yet. Attempting lazy init…");
        StartRoutine(ClickThenInitAndFire());
    }

    public void ActivateNow()
    {
        // The id may be known while the ability is not, as after InitRoutine has run out of tries,
        // so it is looked up once more.
        if (activeAbility is null && resolvedAbilityID > 0) activeAbility = Abilities.Instance?.GetAbility(resolvedAbilityID);
        if (activeAbility is null)
        {
            Log.Warning($"{Tag} Activate requested but ability is null.");
            return;
        }
        Log.Info($"{Tag} Activating ability: {activeAbility.name} (ID {resolvedAbilityID})");
        // Comes before the activation, so that a target taken here is already in place for the
        // ability.
        NearestFoe.TakeIfFree();
        activeAbility.Activate();
    }

    public int ResolveClassId(SelvaneObjectNode player)
    {
        // The first property that holds a whole number wins, so the order of classProperties
        // matters. With a name under aspect and 2 under class, the result is 2.
        foreach (var name in classProperties)
        {
            // Some servers send the name of the class under one of these.
            if (!player.PropertyExists(name) || !player.GetProperty(name).Is(out int id)) continue;
            Log.Info($"{Tag} Found '{name}' = {id}");
            return id;
        }
        Log.Warning($"{Tag} No known class property found (aspect/class/aspectId/archetype). Defaulting to -1.");
        return -1;
    }

    public int MapClassToAbilityId(int classID)
    {
        (string Name, int Ability)[] classes =
        [
            ("Banar", BanarAttackID), ("Satya", SatyaAttackID), ("Vuded", VudedAttackID), ("Druka", DrukaAttackID),
            ("Nakayuda", NakayudaAttackID), ("Ziroz", ZirozAttackID), ("Abikara", AbikaraAttackID), ("Samabat", SamabatAttackID),
        ];
        // Class ids count from 1 and the array from 0: id 2 takes classes[1], which is Satya. Ids
        // 0 and 9 fall outside and give -1.
        if (classID < 1 || classID > classes.Length)
        {
            Log.Warning($"{Tag} Unknown classID {classID}; returning -1.");
            return -1;
        }
        Log.Info($"{Tag} Class: {classes[classID - 1].Name}");
        return classes[classID - 1].Ability;
    }

    protected override void OnEnabled()
    {
        attackButton?.Clicked += OnAttackPressed;
        Prepare();
    }

    /// <summary>Begins afresh the next time: its routines end with it.</summary>
    protected override void OnDisabled()
    {
        attackButton?.Clicked -= OnAttackPressed;
        preparation?.Stop();
        preparation = null;
    }

    void Prepare()
    {
        if (!initInProgress) preparation = StartRoutine(InitRoutine());
    }

    IEnumerator<Wait?> InitRoutine()
    {
        Log.Info($"{Tag} InitRoutine start…");
        while (QelSafeClient.Player is null) yield return pause;
        Log.Info($"{Tag} Player detected.");
        var classId = ResolveClassId(QelSafeClient.Player);
        Log.Info($"{Tag} Resolved classID = {classId}");
        // A manual id above 0 wins over the class, whose id then serves the log alone.
        resolvedAbilityID = ManualAbilityID > 0 ? ManualAbilityID : MapClassToAbilityId(classId);
        Log.Info($"{Tag} Selected ability ID = {resolvedAbilityID} (manual:{ManualAbilityID > 0})");
        if (resolvedAbilityID < 1)
        {
            Log.Warning($"{Tag} No valid ability ID mapped for this class/override.");
            yield break;
        }
        // The condition itself fetches the ability, and the loop ends at the first one found. The
        // count is tested first, so no fetch follows the last try.
        for (var attempt = 1; attempt <= MostTries && (activeAbility = Abilities.Instance?.GetAbility(resolvedAbilityID)) is null; attempt++)
        {
            Log.Info($"{Tag} Waiting for Abilities / ability {resolvedAbilityID}… try {attempt}/{MostTries}");
            yield return pause;
        }
        if (activeAbility is not { } ability)
        {
            Log.Warning($"{Tag} Ability {resolvedAbilityID} not found after retries.");
            yield break;
        }
        attackIcon?.Enabled = ability.Icon is not null;
        attackIcon?.Picture = ability.Icon;
        // Set last, when the ability has been found, because a press relies on it to fire without
        // waiting.
        initialized = true;
        Log.Info($"{Tag} Ready. Ability: {ability.name} ({ability.id})");
    }

    IEnumerator<Wait?> ClickThenInitAndFire()
    {
        if (!initialized) Prepare();
        // Looks ten times a second for about 3 seconds. InitRoutine may take longer than that; the
        // press then lapses while preparation goes on.
        for (var waited = 0f; !initialized && waited < LongestWait; waited += BetweenLooks) yield return Wait.Seconds(BetweenLooks);
        if (initialized && activeAbility is not null) ActivateNow();
        else Log.Warning($"{Tag} Still not initialized; cannot fire.");
    }
}
