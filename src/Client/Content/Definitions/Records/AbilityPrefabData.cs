/*
 * Carries one ability from the definition server's reply into the game. Read builds the record
 * from a DefinitionRow and turns the texts for target and side into enum values; Make then copies
 * it into a new or existing SelvaneAbility. A key that is missing or holds another type throws in
 * Read, so no half-read ability comes out. The initial values below matter for records made
 * without Read, and for icon, iconData and iconloaded, which Read does not set.
 */
namespace Selvane;

/// <summary>Something that a character can do: a strike, a spell, a way of moving.</summary>
public sealed class AbilityPrefabData : IPictured
{
    public int id { get; set; }
    public string? name { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    /// <summary>
    /// Read takes only the path of the picture, so this stays empty until something else fills it.
    /// </summary>
    public string iconData { get; set; } = "";
    /// <summary>
    /// Null when the server set the key to nothing; the other texts that Read takes become empty in
    /// that case.
    /// </summary>
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public string? tooltip { get; set; }
    public int cost { get; set; }
    public int pulseCost { get; set; }
    /// <summary>
    /// Travels in thousandths: a costP of 2500 is read as 2.5.
    /// </summary>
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
    /// <summary>
    /// Travels in thousandths like castTime, whereas distance, the ranges and the radius are taken
    /// as they come.
    /// </summary>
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

    /// <summary>
    /// The keys must match the reply letter for letter, such as globancd for globalcd. The length
    /// of powerup comes from punum: a value of 2 reads pu0t and pu1t, each behind the prefix of
    /// this row. A punum of 0 gives an empty list, and one larger than the number of values in the
    /// reply throws.
    /// </summary>
    public static AbilityPrefabData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        name = row.Text("name"),
        tooltip = row.Text("tooltip"),
        iconPath = row.TextOrNone("icon"),
        cost = row.Int("cost"),
        costPercentage = row.Thousandths("costP"),
        costProperty = row.Text("costProp"),
        pulseCost = row.Int("pcost"),
        pulseCostPercentage = row.Thousandths("pcostP"),
        pulseCostProperty = row.Text("pcostProp"),
        globalcd = row.Flag("globancd"),
        weaponcd = row.Flag("weaponcd"),
        cooldownType = row.Text("cooldT"),
        cooldownLength = row.Thousandths("cooldL"),
        weaponReq = row.Text("reqWeap"),
        reagentReq = row.Int("reqReag"),
        distance = row.Int("dist"),
        castingInRun = row.Flag("castInRun"),
        targetType = Target(row.Text("targetType")),
        targetSubType = Side(row.Text("targetSubType")),
        speed = row.Thousandths("speed"),
        castTime = row.Thousandths("castTime"),
        passive = row.Flag("passive"),
        toggle = row.Flag("toggle"),
        aoeType = row.Text("aoeType"),
        aoePrefab = row.Text("aoePrefab"),
        aoeRadius = row.Int("aoeRadius"),
        minRange = row.Int("minRange"),
        maxRange = row.Int("maxRange"),
        date = row.Long("date"),
        powerup = row.Rows("punum", "pu", static stage => stage.Long("t")),
    };

    /// <summary>
    /// The first match from the top wins, and case counts. A text that begins with Location is a
    /// location even if it also contains none. Text that fits no case gives the enum's zero value
    /// without an error.
    /// </summary>
    static TargetType Target(string text) => text switch
    {
        "AoE" => TargetType.AoE,
        "Group" => TargetType.Group,
        _ when text.StartsWith("Location", StringComparison.Ordinal) => TargetType.Location,
        _ when text.StartsWith("Single Target", StringComparison.Ordinal) => TargetType.Single_Target,
        _ when text.Contains("none") => TargetType.All,
        _ => default,
    };

    /// <summary>
    /// The named sides must match whole. Other text means Enemy unless it contains none, and so
    /// does a value set to nothing, which arrives as empty text.
    /// </summary>
    static TargetSubType Side(string text) => text switch
    {
        "Friendly Or Enemy" => TargetSubType.Friendly_Or_Enemy,
        "Self" => TargetSubType.Self,
        "Friendly" => TargetSubType.Friendly,
        _ when text.Contains("none") => TargetSubType.All,
        _ => TargetSubType.Enemy,
    };

    /// <summary>Makes a new ability, or brings the given one up to date.</summary>
    public SelvaneAbility Make(SelvaneAbility? ability = null)
    {
        // A given ability is changed in place and returned, so whoever holds it sees the new
        // values. The picture fields, aoePrefab, powerup and date are not copied and stay with
        // this record.
        ability ??= new();
        ability.id = id;
        ability.cost = cost;
        ability.costPercentage = costPercentage;
        ability.costProperty = costProperty;
        ability.pulseCost = pulseCost;
        ability.pulseCostPercentage = pulseCostPercentage;
        ability.pulseCostProperty = pulseCostProperty;
        ability.globalcd = globalcd;
        ability.weaponcd = weaponcd;
        ability.cooldownType = cooldownType;
        ability.cooldownLength = cooldownLength;
        ability.weaponReq = weaponReq;
        ability.reagentReq = reagentReq;
        ability.distance = distance;
        ability.castingInRun = castingInRun;
        ability.targetType = targetType;
        ability.targetSubType = targetSubType;
        ability.castTime = castTime;
        ability.speed = speed;
        ability.passive = passive;
        ability.aoeType = aoeType;
        ability.maxRange = maxRange;
        ability.minRange = minRange;
        ability.aoeRadius = aoeRadius;
        ability.toggle = toggle;
        // Name and tooltip can be null in a record that Read did not build; the ability then gets
        // empty text.
        ability.name = name ?? "";
        ability.tooltip = tooltip ?? "";
        return ability;
    }
}
