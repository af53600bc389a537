namespace Selvane;

/// <summary>A class as one race has it.</summary>
public sealed class ClassData : IIcon
{
    public int id { get; set; } = -1;
    public string name { get; set; } = "";
    public string description { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    /// <summary>The genders open to this race and class, by id.</summary>
    public Dictionary<int, GenderData> genderList { get; set; } = [];

    /// <summary>Takes over what one row of a reply about races says of the class.</summary>
    public void Read(DefinitionRow reply, int row)
    {
        name = reply.Text($"className{row}");
        description = reply.Text($"classDesc{row}");
        iconPath = reply.TextOrNone($"classIconP{row}");
        iconData = reply.Picture($"classIcon{row}");
        foreach (var gender in reply.List($"gennum{row}", number => GenderData.Read(reply, $"{row}_{number}"))) genderList[gender.id] = gender;
    }
}
