namespace Selvane;

public static class SelvaneUIUtility
{
    /// <summary>Draws a window of the canvas over all others.</summary>
    public static void BringToFront(SceneObject window)
    {
        if (FindInParents<Canvas>(window) is { } canvas && canvas.Object != window) window.Parent = canvas.Object;
        window.Index = int.MaxValue;
    }

    /// <summary>The nearest component of a kind, on the object itself or above it.</summary>
    public static T? FindInParents<T>(SceneObject? from) where T : class => from?.GetInParents<T>();
}
