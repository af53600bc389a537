namespace Selvane;

/// <summary>Starts the highlight of its parent anew when it comes into view.</summary>
public sealed class HighlightRefresher : Component
{
    const string Tag = "Highlight";

    protected override void OnEnabled()
    {
        if (Object.Parent?.Children.FirstOrDefault(child => child.Tag == Tag && child != Object) is not { Active: true } highlight) return;
        highlight.Active = false;
        highlight.Active = true;
    }
}
