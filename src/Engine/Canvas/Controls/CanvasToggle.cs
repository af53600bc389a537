namespace Diya;

/// <summary>A check box, a switch, a tab or a row that can be chosen.</summary>
public sealed class CanvasToggle : CanvasControl, IClickable
{
    /// <summary>In seconds.</summary>
    const double DoubleClick = 0.35;

    public event Action<bool>? Changed;

    public bool IsOn { get => isOn; set => Switch(value, tells: true); }

    /// <summary>
    /// Among the toggles of one parent that say so, one is on: switching it on switches the others off, and no click switches it
    /// off.
    /// </summary>
    public bool IsExclusive { get; set; }

    /// <summary>Active while the toggle is on, as the page of a tab is.</summary>
    public SceneObject? Page { get; set; }

    bool isOn;
    double clickedWhen = double.NegativeInfinity;

    private protected override ControlStates OwnStates => isOn ? ControlStates.On : default;

    public void SetSilently(bool on) => Switch(on, tells: false);

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (!IsUsable || pointer.Button != 0) return;
        // The second click of a double one would take back the first. The next switch may lie so close to a finger that only the switch itself can
        // tell one, and not the spot.
        var isDouble = Input.FollowsWithin(DoubleClick, clickedWhen);
        clickedWhen = Clock.UnscaledTime;
        if (!isDouble || IsExclusive) IsOn = !isOn || IsExclusive;
    }

    protected internal override void OnStarted() => Page.Live()?.Active = isOn;
    protected internal override void OnCopied(Component original) => isOn = ((CanvasToggle)original).isOn;

    void Switch(bool on, bool tells)
    {
        if (isOn == on) return;
        isOn = on;
        if (on && IsExclusive)
        {
            foreach (var sibling in Object.Parent?.Children.ToArray() ?? [])
                if (sibling.Get<CanvasToggle>() is { IsExclusive: true } other && other != this) other.Switch(false, tells);
        }
        Page.Live()?.Active = on;
        if (tells) Guarded.Raise(Changed, on);
    }
}
