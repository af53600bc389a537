/*
 * Checks the player's pools and orb effect every ConsumTick seconds while it is on, and activates
 * the item in the matching slot. OnFrame does the timing and leaves out dead players, Check
 * decides what is needed, and Use finds the stack and tries it. The slots are brought up to date
 * on each inventory event. The server's switch is asked both on enabling and on each frame, so it
 * can end a run that has already begun.
 */
using Qel;

namespace Selvane;

/// <summary>
/// These names are part of the keys under which the slots are stored, so renaming one loses the
/// player's saved choice for it.
/// </summary>
public enum ConsumableType { HealthPotion, ManaPotion, OrbItem }

/// <summary>Sits on the camera. While it is on, it drinks the chosen potions when health or mana run low, and keeps an orb burning.</summary>
public sealed partial class AutoConsumableHandler : ListeningComponent
{
    /// <summary>In seconds: how long an orb's effect may take to show, and how long no further orb is burnt when it never does.</summary>
    const double OrbShowsWithin = 5, OrbLasts = 355;

    public string orbEffectKeyword = "Orb";

    double lastCheckTime;
    double orbUsedAt = double.NegativeInfinity;
    bool wasOrbEffectSeen;

    public bool IsEnabled { get; private set; }
    public float useHPPotionAt { get; private set; } = AutoSettings.HealthThreshold;
    public float useManaPotionAt { get; private set; } = AutoSettings.ManaThreshold;

    /// <summary>
    /// An empty keyword would be contained in every effect name, so it is ruled out first and
    /// counts as no orb effect.
    /// </summary>
    bool IsOrbEffectActive => orbEffectKeyword.Length > 0 && Abilities.Instance is { } abilities
        && abilities.PlayerEffects.Exists(effect => effect.active && effect.name.Contains(orbEffectKeyword, StringComparison.OrdinalIgnoreCase));

    public void Enable()
    {
        // Negative infinity makes the first check due on the next frame instead of a whole tick
        // later.
        if (QelTuning.ConsumableOn) (IsEnabled, lastCheckTime) = (true, double.NegativeInfinity);
        else Log.Info("[QEL-TUNE] auto-consumable is turned off by the server");
    }

    public void Disable() => IsEnabled = false;

    public void Toggle()
    {
        if (IsEnabled) Disable();
        else Enable();
    }

    public void SetHPThreshold(float fraction) => useHPPotionAt = Maths.Clamp01(fraction);
    public void SetManaThreshold(float fraction) => useManaPotionAt = Maths.Clamp01(fraction);
    public void SetOrbEffectKeyword(string text) => orbEffectKeyword = text;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateConsumableSlots);
        // The bags may have come before this began to listen, and then no event would tell of
        // them.
        UpdateConsumableSlots();
    }

    protected override void OnFrame()
    {
        if (!IsEnabled) return;
        if (!QelTuning.ConsumableOn)
        {
            Log.Info("[QEL-TUNE] auto-consumable turned off by the server");
            Disable();
        }
        else if (Clock.Time - lastCheckTime >= QelTuning.ConsumTick)
        {
            lastCheckTime = Clock.Time;
            if (QelSafeClient.Player is { } player && !player.CheckBooleanProperty("deadstate")) Check(player);
        }
    }

    void Check(SelvanePlayer player)
    {
        if (Pools.IsBelow(player, "health", useHPPotionAt)) Use(ConsumableType.HealthPotion);
        if (Pools.IsBelow(player, "mana", useManaPotionAt)) Use(ConsumableType.ManaPotion);
        // An orb used at 100 whose effect was seen can be followed by another once the effect is
        // gone, from 105 on. If it was never seen, the wait is 5 + 355 seconds, until 460. A
        // failed use changes neither value, so it is tried again at the next check.
        if (IsOrbEffectActive) wasOrbEffectSeen = true;
        else if (Clock.Time - orbUsedAt >= OrbShowsWithin + (wasOrbEffectSeen ? 0 : OrbLasts) && Use(ConsumableType.OrbItem))
            (orbUsedAt, wasOrbEffectSeen) = (Clock.Time, false);
    }

    /// <summary>
    /// Without a cooldown the comparison with null is false, so the item counts as ready.
    /// </summary>
    bool Use(ConsumableType type) => ItemOf(type) is { } item && !(item.GetLongestActiveCooldown()?.expiration > Clock.Time) && item.Activate();
}
