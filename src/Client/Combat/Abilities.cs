namespace Selvane;

/// <summary>What the player can do, and what lasts on the player.</summary>
[Service(120)]
public sealed partial class Abilities : Component
{
    readonly Dictionary<int, SelvaneAbility> abilities = [];

    /// <summary>The ability with which the player dodges; -1 until the server has named it.</summary>
    public int dodgeAbility = -1;

    public static Abilities? Instance { get; private set; }

    /// <summary>Null for one that is not defined.</summary>
    public SelvaneAbility? GetAbility(int abilityID) => abilities.GetValueOrDefault(abilityID);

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
