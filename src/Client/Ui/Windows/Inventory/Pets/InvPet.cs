namespace Qel;

/// <summary><see cref="None"/> until the server has told how the pet is.</summary>
public enum InvPetState { None, Healthy, Hungry, Weak, Down }

/// <summary>The worn pet, as its page and the HUD show it.</summary>
public sealed class InvPet
{
    /// <summary>The id of its item.</summary>
    public long id;
    public string name = "", role = "";
    public Picture? portrait;
    public InvRarity rarity;
    public int level, maxLevel = QelPetState.MaxLevel;
    /// <summary>Within the level, and what the next one takes.</summary>
    public long xpCurrent, xpMax;
    public int hp, maxHp;
    /// <summary>From 0, starving, to 1, full.</summary>
    public float hunger;
    public float bond;
    public InvPetState state;
    public int selectedSkill = -1;
    /// <summary>The skill on each of the HUD's three slots as the server has it, -1 for an empty one.</summary>
    public int[]? hudSkills;
    /// <summary>The factor that an orb puts on its experience, and for how long still.</summary>
    public float orbMultiplier = 1, orbSecondsLeft;
    /// <summary>One for each tier of food.</summary>
    public InvItem[] foodSlots = [];
    public List<InvPetSkill> skills = [];

    public double xpFraction => xpMax < 1 ? 0 : (double)xpCurrent / xpMax;
    public float HpFraction => maxHp < 1 ? 0 : (float)hp / maxHp;
    public bool IsDown => state == InvPetState.Down;
}

public sealed class InvPetSkill
{
    public string name = "", description = "";
    public Picture? icon;
    public int unlockLevel;
    public bool unlocked;
    /// <summary>In seconds: what was left when the server told, and the whole.</summary>
    public float cooldown, cooldownMax;
}
