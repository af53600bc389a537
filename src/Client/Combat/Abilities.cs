namespace Selvane;

/// <summary>What the player can do, and what lasts on the player.</summary>
[Service(120)]
public sealed partial class Abilities : Component
{
    readonly Dictionary<int, SelvaneAbility> abilities = [];

    /// <summary>The ability with which the player dodges; -1 until the server has named it.</summary>
    public int dodgeAbility = -1;

    public static Abilities? Instance { get; private set; }

    /// <summary>Those that the player knows.</summary>
    public List<SelvaneAbility> PlayerAbilities { get; } = [];

    /// <summary>The player's own when the player knows it; null for one that is not defined.</summary>
    public SelvaneAbility? GetAbility(int abilityID) => GetPlayerAbility(abilityID) ?? abilities.GetValueOrDefault(abilityID);

    public SelvaneAbility? GetPlayerAbility(int abilityID) => PlayerAbilities.Find(ability => ability.id == abilityID);

    /// <summary>Its definition; null when there is none.</summary>
    public SelvaneEffect? GetEffect(int effectID) => Definitions.LoadEffect(effectID);

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        SelvaneEventSystem.RegisterEvent(EVENTS.LOAD_PREFAB, this);
    }

    protected override void OnDestroyed() => SelvaneEventSystem.UnregisterEvent(EVENTS.LOAD_PREFAB, this);

    [Notice]
    public void OnEvent(SelvaneEventData news)
    {
        if (news.eventType == EVENTS.LOAD_PREFAB) LoadDefinitions();
    }
}
