using System.Globalization;

namespace Selvane;

/// <summary>An ability as a character has it.</summary>
public sealed partial class SelvaneAbility : Activatable
{
    public int id;
    public string rank = "";
    public int cost;
    public float costPercentage;
    /// <summary>The stat that pays.</summary>
    public string costProperty = "mana";
    public int pulseCost;
    public float pulseCostPercentage;
    public string pulseCostProperty = "mana";
    /// <summary>In metres.</summary>
    public int distance;
    /// <summary>In seconds; 0 is instant.</summary>
    public float castTime;
    public bool globalcd;
    public bool weaponcd;
    /// <summary>Abilities of one type cool down together; an empty name means this one alone.</summary>
    public string cooldownType = "";
    /// <summary>In seconds.</summary>
    public float cooldownLength;
    public string weaponReq = "";
    /// <summary>An item template; -1 for none.</summary>
    public int reagentReq = -1;
    public bool passive;
    public int reqLevel = 1;
    /// <summary>The cast goes on while the player moves.</summary>
    public bool castingInRun;
    public TargetType targetType;
    public TargetSubType targetSubType;
    public string aoeType = "";
    // In metres.
    public int maxRange = 4;
    public int minRange;
    public int aoeRadius = 1;
    public float speed;
    public bool toggle;

    public Picture? Icon => SelvanePrefabManager.Instance?.GetAbilityIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>The name of its own cooldown. Slots ask in every frame, so the text is made once.</summary>
    string CooldownName => cooldownType.Length > 0 ? cooldownType : field ??= id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Its own cooldown or the global one, whichever ends later.</summary>
    public override Cooldown? GetLongestActiveCooldown() => Abilities.Instance?.GetCooldown(CooldownName, globalCooldown: true);

    /// <summary>A copy without the reagent and without a cooldown of its own.</summary>
    public SelvaneAbility Clone()
    {
        var copy = (SelvaneAbility)MemberwiseClone();
        copy.reagentReq = -1;
        copy.cooldownDuration = 0;
        copy.cooldownStart = 0;
        return copy;
    }
}
