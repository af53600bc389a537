namespace Selvane;

/// <summary>Whether a panel can be seen and used, as one value.</summary>
public sealed class CanvasElementVisibility : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasGroup? canvasGroup;

    public bool Visible
    {
        get;
        set
        {
            field = value;
            if ((canvasGroup ??= Get<CanvasGroup>()).Live() is { } group) group.Shown = group.Interactable = value;
        }
    }
}
