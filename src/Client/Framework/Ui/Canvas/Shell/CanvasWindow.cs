namespace Selvane;

/// <summary>Puts a canvas window in its place, and brings it to the front when it is pressed.</summary>
public sealed class CanvasWindow : CanvasPart, IPressable, IMeaningful
{
    readonly Wiring wiring = new();

    public bool resetPositionOnStartup;

    object? IMeaningful.Meaning => Get<CanvasWindowBase>() is IMeaningful window ? window.Meaning : this;

    public void OnPointerDown(CanvasPointer pointer) => SelvaneUIUtility.BringToFront(Object);

    protected override void OnStarted()
    {
        wiring.Event(EVENTS.WINDOWS_RESET, () => Place(ownShare: -0.25f));
        if (resetPositionOnStartup) Place(ownShare: 0.25f);
    }

    protected override void OnDestroyed() => wiring.Dispose();

    /// <summary>Where the settings say, or else off the middle of the screen by a share of its own size.</summary>
    void Place(float ownShare)
    {
        var stored = SelvaneSettings.Instance?.GetWindowPosition(Name) ?? Vector3.Zero;
        var middle = new Vector2(Screen.Width / 2, Screen.Height / 2) / (Box.Canvas?.Scale ?? 1);
        Object.LocalPosition = stored != Vector3.Zero ? stored : middle + Vector2.Scale(Box.Size, Object.LocalScale) * ownShare;
    }
}
