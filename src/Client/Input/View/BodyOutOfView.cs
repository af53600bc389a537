namespace Selvane;

/// <summary>Hides a body while the camera is so close that it would look at the inside of its head.</summary>
sealed class BodyOutOfView
{
    /// <summary>In metres.</summary>
    const float Closest = 0.75f;

    readonly List<Renderer> hidden = [];
    SceneObject? hiddenBody;

    public void Follow(SceneObject? body, float cameraDistance)
    {
        var toHide = cameraDistance < Closest ? body : null;
        if (toHide == hiddenBody) return;
        Show();
        hiddenBody = toHide;
        if (toHide is not null) hidden.AddRange(toHide.GetAllInChildren<Renderer>().Where(part => part.Enabled));
        foreach (var part in hidden) part.Enabled = false;
    }

    public void Show()
    {
        foreach (var part in hidden) part.Live()?.Enabled = true;
        hidden.Clear();
        hiddenBody = null;
    }
}
