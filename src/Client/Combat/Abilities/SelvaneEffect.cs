namespace Selvane;

/// <summary>An effect: its definition, or one that lasts on somebody now.</summary>
public sealed partial class SelvaneEffect
{
    public int id;
    public string name = "";
    public string tooltip = "";
    public bool isBuff;
    /// <summary>Whether players see it.</summary>
    public bool show;
    public int stackLimit = 1;
    public bool stackTime;
    public bool allowMultiple;

    /// <summary>The server's number for this one instance.</summary>
    public long stateid;
    /// <summary>By the server's clock; good only for ordering.</summary>
    public long startTime;
    public int stackSize = 1;
    /// <summary>In seconds.</summary>
    public float length;
    /// <summary>In seconds of game time; -1 for none.</summary>
    public double expiration = -1;
    public bool active;
    /// <summary>It shows no countdown.</summary>
    public bool passive;

    public float Length { get => length; set => length = value; }
    public bool Active { get => active; set => active = value; }
    public bool Passive { get => passive; set => passive = value; }

    public Picture? Icon => SelvanePrefabManager.Instance?.GetEffectIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>A copy of what defines it, without the state of an instance.</summary>
    public SelvaneEffect Clone() => new()
    {
        id = id, name = name, tooltip = tooltip, isBuff = isBuff,
        stackLimit = stackLimit, length = length, stackTime = stackTime, allowMultiple = allowMultiple,
    };

    public override string ToString() =>
        FormattableString.Invariant($"[SelvaneEffect: {name} isBuff={isBuff} stackSize={stackSize} length={length} expiration={expiration}")
        + $" active={active} passive={passive} ]";
}
