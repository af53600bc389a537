namespace Selvane;

/// <summary>Shows a thing when it is hidden, and hides it when it is shown.</summary>
public sealed class ObjectToggle : Component
{
    public SceneObject? objectToToggle;

    public void ToggleObject()
    {
        if (objectToToggle.Live() is { } thing) thing.Active = !thing.Active;
    }
}
