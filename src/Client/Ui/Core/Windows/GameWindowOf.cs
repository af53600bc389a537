namespace Qel;

/// <summary>
/// A standalone window that the whole game reaches through its class: <c>QelMailWindow.Toggle()</c>. Without an instance nothing happens.
/// </summary>
/// <param name="layout">Its path below content/layouts.</param>
/// <param name="order">The height of its panel; windows lie between 33000 and 33900.</param>
/// <param name="suppressor">See <see cref="GameWindow.Suppressor"/>.</param>
/// <param name="hold">See <see cref="GameWindow.UiWindow"/>.</param>
/// <param name="key">See <see cref="GameWindow.Hotkey"/>.</param>
/// <param name="binding">See <see cref="GameWindow.Binding"/>.</param>
public abstract class GameWindow<T>(
    string layout, float order, string? suppressor = null, string? hold = null, Key key = Key.None, string? binding = null)
    : GameWindow(layout, order, suppressor, hold, key, binding) where T : GameWindow<T>
{
    public static T? Instance { get => field.Live(); private set; }

    public static new bool IsOpen => Instance is GameWindow { IsOpen: true };

    public static new void Open() => Instance?.SetOpen(true);
    public static new void Close() => Instance?.SetOpen(false);
    public static new void Toggle() => ((GameWindow?)Instance)?.Toggle();

    // Before anybody is enabled, so that windows find one another while they wire.
    protected sealed override void OnCreated() => BecomeInstance();

    private protected sealed override bool BecomeInstance() => (Instance ??= (T)this) == this;
}
