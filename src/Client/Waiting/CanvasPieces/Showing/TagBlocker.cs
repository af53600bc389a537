namespace Selvane;

/// <summary>Hides everything with a tag, and shows the same things again.</summary>
public sealed class TagBlocker : Component
{
    public string tagToBlock = "YourTagHere";

    /// <summary>No search finds them while they are hidden.</summary>
    readonly List<SceneObject> hidden = [];

    public bool isBlocked { get; private set; }

    public void ToggleTagBlock()
    {
        isBlocked = !isBlocked;
        if (isBlocked) hidden.AddRange(Scenes.FindAllTagged(tagToBlock));
        foreach (var thing in hidden) thing.Live()?.Active = !isBlocked;
        if (!isBlocked) hidden.Clear();
    }
}
