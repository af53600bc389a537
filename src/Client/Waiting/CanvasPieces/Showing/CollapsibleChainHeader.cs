/*
 * Each click flips one flag, and the list and both arrows are then set from it, so the three can't
 * drift apart.
 */
namespace Selvane;

/// <summary>A heading that unfolds the list below it.</summary>
public sealed class CollapsibleChainHeader : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasButton? chainButton;
    public SceneObject? questListContainer;
    public SceneObject? arrowUpImageObject, arrowDownImageObject;

    public bool isExpanded { get; private set; }

    public void ToggleQuestList()
    {
        isExpanded = !isExpanded;
        Show();
    }

    protected override void OnStarted()
    {
        chainButton ??= Get<CanvasButton>();
        chainButton?.Clicked += ToggleQuestList;
        // The flag begins as false, so this folds the list whatever state the scene left it in,
        // and the first click unfolds it.
        Show();
    }

    protected override void OnDestroyed() => chainButton?.Clicked -= ToggleQuestList;

    void Show()
    {
        questListContainer.Live()?.Active = isExpanded;
        arrowUpImageObject.Live()?.Active = isExpanded;
        arrowDownImageObject.Live()?.Active = !isExpanded;
    }
}
