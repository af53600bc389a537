namespace Selvane;

/// <summary>A quest in the guide, with the picture of whoever gives it.</summary>
public sealed class QuestGuideEntryUI : Component
{
    static readonly Colour done = new(0.5f, 0.5f, 0.5f);

    public CanvasLabel? questNameText, questLevelText, questInstructionsText;

    /// <summary>Holds a picture for each giver, called by the name.</summary>
    public SceneObject? npcImagesParent;

    // Labels translate what they are given.
    public void Setup(string name, string level, string instructions, string npcName)
    {
        questNameText?.Text = name;
        questLevelText?.Text = $"Level {level}";
        questInstructionsText?.Text = instructions;
        foreach (var picture in npcImagesParent?.Children ?? []) picture.Active = false;
        npcImagesParent?.Find(npcName)?.Active = true;
    }

    public void UpdateUIAppearance(bool isQuestCompleted)
    {
        foreach (var text in (CanvasLabel?[])[questNameText, questLevelText, questInstructionsText])
            text?.Colour = isQuestCompleted ? done : Colour.White;
    }
}
