using Selvane;

namespace Qel;

/// <summary>
/// Decides whether a character carries its weapons in the hands or at rest. The place decides, not the server's word on fighting:
/// outside a sanctuary everybody is on guard.
/// </summary>
public sealed class CombatVisualController : Component
{
    const float RetrySeconds = 0.2f;

    /// <summary>The slots whose weapons are placed, each with the property that says what is worn there.</summary>
    static readonly (string Slot, string Property)[] weaponSlots = [("Main Hand", "Main HandDisplayID"), ("Off Hand", "Off HandDisplayID")];

    public float sanctuaryCheckInterval = 0.1f;
    /// <summary>Leaving counts only this many metres outside, or weapons would flicker at the border.</summary>
    public float sanctuaryExitMargin = 1.5f;
    public bool enableDebugMode;

    SelvaneMobAppearance? appearance;
    SelvaneNode? node;
    Animator? anim;
    PropertyWatch? watch;
    bool stateResolved, weaponsInitialized;
    float checkTimer;
    double nextWeaponSearch = double.PositiveInfinity;
    int weaponChangeCount, zoneChangeCount;

    /// <summary>The player's own character has come to be outside a sanctuary (true) or inside one.</summary>
    public static event Action<bool>? OnZoneStateChanged;

    /// <summary>Told <see cref="isInSanctuary"/> at the first decision and at every change.</summary>
    public event Action<bool>? OnSanctuaryChanged;

    public bool isInSanctuary { get; private set; }

    protected override void OnStarted()
    {
        anim = GetInChildren<Animator>();
        appearance = Get<SelvaneMobAppearance>();
        node = Get<SelvaneNode>();
        Note($"START on {Name} — Node: {node is not null}, Appearance: {appearance is not null}");
        After(RetrySeconds, RegisterHandlers);
    }

    protected override void OnDestroyed()
    {
        OnSanctuaryChanged = null;
        watch?.End();
    }

    void RegisterHandlers()
    {
        node ??= Get<SelvaneNode>();
        if (node is null)
        {
            Note($"Node still null on {Name}, retrying...");
            After(RetrySeconds, RegisterHandlers);
            return;
        }
        watch = new(node);
        foreach (var (_, property) in weaponSlots) watch.On(property, OnWeaponChanged);
        watch.On("combatstate", OnServerStateChanged);
        Note("Property handlers registered");
        nextWeaponSearch = Clock.Time + 0.1;
    }

    protected override void OnLateFrame()
    {
        if (appearance is null || (node ??= Get<SelvaneNode>()) is null) return;
        var wasInSanctuary = isInSanctuary;
        checkTimer -= Clock.Step;
        if (checkTimer <= 0 || !stateResolved) Decide();
        appearance.inCombat = !isInSanctuary;
        if (!stateResolved || isInSanctuary != wasInSanctuary) Announce();
        if (!weaponsInitialized && Clock.Time >= nextWeaponSearch) LookForWeapons();
    }

    void Decide()
    {
        checkTimer = sanctuaryCheckInterval;
        var place = Object.Position;
        isInSanctuary = SelvaneRegionUtils.IsPositionInSanctuary(place)
            || isInSanctuary && SelvaneRegionUtils.SanctuaryDistance(place) < sanctuaryExitMargin;
    }

    void Announce()
    {
        zoneChangeCount++;
        Note($"Sanctuary state {(stateResolved ? "changed" : "resolved")}: {isInSanctuary} (Change #{zoneChangeCount})");
        stateResolved = true;
        anim.Live()?.SetBool("Combat", !isInSanctuary);
        if (weaponsInitialized) PlaceWeapons();
        OnSanctuaryChanged?.Invoke(isInSanctuary);
        if (node!.IsPlayer()) OnZoneStateChanged?.Invoke(!isInSanctuary);
    }

    void LookForWeapons()
    {
        nextWeaponSearch = Clock.Time + RetrySeconds;
        foreach (var (_, property) in weaponSlots) weaponsInitialized |= IsWorn(property);
        if (!weaponsInitialized) return;
        PlaceWeapons();
        Note($"Weapons initialized. InSanctuary: {isInSanctuary}");
    }

    void OnWeaponChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        if (!weaponsInitialized) return;
        weaponChangeCount++;
        Note($"Weapon changed: {args.PropertyName} (Change #{weaponChangeCount})");
        // The new weapon has to hang on the body first.
        After(0.1f, PlaceWeapons);
    }

    void OnServerStateChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        if (!weaponsInitialized) return;
        var fights = sender.CheckBooleanProperty("combatstate");
        Note($"Server combatstate → {fights}. Sanctuary={isInSanctuary}, overriding to combat={!isInSanctuary}");
        // Half a second after a fight the appearance puts the weapons away by itself.
        if (fights) PlaceWeapons();
        else After(0.6f, PlaceWeapons);
    }

    void PlaceWeapons()
    {
        if (appearance.Live() is not { } looks) return;
        looks.inCombat = !isInSanctuary;
        if (looks.GetWeaponObject() is null) return;
        foreach (var (slot, property) in weaponSlots)
        {
            if (!IsWorn(property)) continue;
            if (isInSanctuary) looks.WeaponToRest(slot, 0);
            else looks.GetWeapon(slot, 0);
        }
    }

    bool IsWorn(string property) => node!.FindProperty(property).Is(out string? display) && display.Length > 0;

    void Note(string text)
    {
        if (enableDebugMode) Log.Info("[CombatVisual] " + text);
    }
}
