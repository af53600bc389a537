namespace Selvane;

/// <summary>Something that a character can do: a strike, a spell, a way of moving.</summary>
public sealed class AbilityPrefabData : IPictured
{
    public int id { get; set; }
    public string? name { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public string? tooltip { get; set; }
    public int cost { get; set; }
    public int pulseCost { get; set; }
    public float costPercentage { get; set; }
    public float pulseCostPercentage { get; set; }
    /// <summary>The stat that pays <see cref="cost"/>.</summary>
    public string costProperty { get; set; } = "mana";
    public string pulseCostProperty { get; set; } = "mana";
    /// <summary>Starts the cooldown that all abilities share.</summary>
    public bool globalcd { get; set; }
    public bool weaponcd { get; set; }
    /// <summary>Abilities of one type cool down together.</summary>
    public string cooldownType { get; set; } = "";
    /// <summary>In seconds.</summary>
    public float cooldownLength { get; set; }
    public string weaponReq { get; set; } = "";
    /// <summary>The item that it uses up; -1 for none.</summary>
    public int reagentReq { get; set; } = -1;
    public int distance { get; set; }
    public bool castingInRun { get; set; }
    public TargetType targetType { get; set; }
    public TargetSubType targetSubType { get; set; }
    /// <summary>In seconds.</summary>
    public float castTime { get; set; }
    public float speed { get; set; }
    public bool passive { get; set; }
    public string aoeType { get; set; } = "";
    public int maxRange { get; set; } = 4;
    public int minRange { get; set; }
    public int aoeRadius { get; set; } = 1;
    /// <summary>The marker that shows the area on the ground.</summary>
    public string aoePrefab { get; set; } = "";
    public bool toggle { get; set; }
    /// <summary>When each stage of charging begins.</summary>
    public List<long> powerup { get; set; } = [];
    public long date { get; set; }
}
