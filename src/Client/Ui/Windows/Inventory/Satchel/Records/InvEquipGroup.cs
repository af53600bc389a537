namespace Qel;

/// <summary>One tab of the equipment page.</summary>
public sealed class InvEquipGroup(string name = "", int leftCount = 0, string[]? slots = null)
{
    public string name = name;
    public string[] slots = slots ?? [];
    /// <summary>The number of slots that stand left of the character; the rest stands on the right.</summary>
    public int leftCount = Math.Clamp(leftCount, 0, slots?.Length ?? 0);
    /// <summary>The tab shows the pet, and no slots.</summary>
    public bool isPetProfile;
}
