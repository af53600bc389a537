/*
 * Follows the level property of the object's node and attaches the level-up effect to the object
 * when the value changes. OnStarted takes the present level and subscribes LevelHandler, which
 * OnDestroyed removes again.
 */
namespace Selvane;

/// <summary>Lets everybody see when a character reaches another level, at most once a second.</summary>
public sealed class SelvaneLevelUp : Component
{
    const double Pause = 1;

    SelvaneNode? node;
    /// <summary>0 until one has been told.</summary>
    int level;
    SceneObject? go;
    double timeDelay;

    protected override void OnStarted()
    {
        node = Get<SelvaneNode>();
        if (node is null) return;
        if (node.PropertyExists(PROPS.LEVEL)) level = (int)node.GetProperty(PROPS.LEVEL);
        node.RegisterObjectPropertyChangeHandler(PROPS.LEVEL, LevelHandler);
    }

    protected override void OnDestroyed() => node?.RemoveObjectPropertyChangeHandler(PROPS.LEVEL, LevelHandler);

    public void LevelHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        var now = (int)node!.GetProperty(PROPS.LEVEL);
        // The first value heard is taken as the starting level, so it shows no effect.
        if (level == 0) level = now;
        var settings = SelvaneSettings.Instance;
        if (level != now)
        {
            if (timeDelay < Clock.Time && settings?.levelUpPrefab.Live() is { } effect) go = effect.Make(Object.Position, Object.Rotation, Object);
            level = now;
            // Suppressed changes restart the pause too. With changes at 10.0, 10.6 and 11.2
            // seconds only the first shows, as the second moves the limit to 11.6.
            timeDelay = Clock.Time + Pause;
        }
        if (go.Exists()) go!.DestroyAfter(settings!.levelUpPrefabDuration);
    }
}
