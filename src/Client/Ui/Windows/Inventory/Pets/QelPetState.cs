namespace Qel;

public enum QelPetLifeState { Alive, Hungry, Starving, Dead }

public sealed class QelPetSkill
{
    /// <summary>The id of its ability.</summary>
    public string skillId = "";
    public string displayName = "", description = "";
    public bool unlocked;
}

/// <summary>One pet, as the server has told of it.</summary>
public sealed class QelPetState
{
    public const int MaxLevel = 15;
    public static readonly int[] SkillUnlockLevels = [5, 10, 15];

    /// <summary>0 for no pet.</summary>
    public long petItemOid;
    public int templateId;
    public string templateName = "", role = "";
    public QelPetLifeState lifeState;
    public int level;
    /// <summary>The last level needs none.</summary>
    public long exp, expForNextLevel;
    public int hp, hpMax;
    /// <summary>How full it is.</summary>
    public int hunger, hungerMax;
    public QelPetSkill[] skills = [new(), new(), new()];
    /// <summary>In seconds, for each skill.</summary>
    public float[] skillCdLeft = new float[3], skillCdTotal = new float[3];
    public int[] hudSkills = [-1, -1, -1];
    public int selectedSkillIndex = -1;
    /// <summary>For each tier of food: how much one restores, and how many the player has.</summary>
    public int[] foodRestorePercents = [25, 50, 75, 100], foodCounts = [0, 0, 0, 0];
    public float expMultiplier = 1, expMultiplierSecondsLeft;

    public float selectedSkillCooldownRemaining => skillCdLeft.ElementAtOrDefault(selectedSkillIndex);
    public float selectedSkillCooldownTotal => skillCdTotal.ElementAtOrDefault(selectedSkillIndex);
}
