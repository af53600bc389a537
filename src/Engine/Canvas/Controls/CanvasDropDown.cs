namespace Diya;

/// <summary>One choice out of a list, which opens over everything else on the canvas.</summary>
public sealed class CanvasDropDown : CanvasControl, IClickable
{
    const float Gap = 4;

    int value;
    SceneObject? veil;

    public event Action<int>? Changed;

    public CanvasLabel? Caption { get; set; }

    /// <summary>The template of the open list. Its height is the most that the list may have; <see cref="Row"/> fills its scroll view.</summary>
    public CanvasBox? List { get; set; }

    public CanvasToggle? Row { get; set; }

    /// <summary>Their texts, which may carry tags. Another list keeps the value as far as it can, and tells nobody.</summary>
    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            // News that change nothing leave the list open.
            if (IsOpen && field.SequenceEqual(value)) return;
            field = [.. value];
            Close();
            SetSilently(this.value);
        }
    } = [];

    public int Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetSilently(value);
            if (this.value != before) Guarded.Raise(Changed, this.value);
        }
    }

    public bool IsOpen => veil.Exists();

    private protected override ControlStates OwnStates => IsOpen ? ControlStates.Focused : default;

    public void SetSilently(int index)
    {
        value = Math.Clamp(index, 0, Math.Max(0, Options.Count - 1));
        Caption?.Text = Options.ElementAtOrDefault(value) ?? "";
    }

    public void Open()
    {
        if (IsOpen || Options.Count == 0 || List is null || Row is null || Box.Canvas?.Root is not { } canvas) return;
        veil = SceneObject.Build($"{Name} List", Veil, canvas.Object);
        var list = List.Object.Copy(veil).Box!;
        var view = list.GetInChildren<CanvasScrollView>();
        var rows = view?.Content ?? list;
        for (var index = 0; index < Options.Count; index++) AddRow(index, rows);
        Place(list, MathF.Min(list.Height, rows.Height + list.Height - (view?.Viewport ?? list).Height));
        view?.Offset = rows.Height * (value + 0.5f) / Options.Count - list.Height / 2;
        Router.OnEscape(float.MaxValue, Dismiss);
        StartRoutine(CloseWhenHidden());
    }

    public void Close()
    {
        Router.OffEscape(Dismiss);
        veil.Live()?.DestroyNow();
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (IsUsable && pointer.Button == 0) Open();
    }

    protected internal override void OnEnabled() => SetSilently(value);
    protected internal override void OnDisabled() => Close();
    protected internal override void OnCopied(Component original) => value = ((CanvasDropDown)original).value;

    /// <summary>Takes the click beside the list.</summary>
    void Veil(SceneObject element)
    {
        element.Add<CanvasPicture>().Colour = Colour.Clear;
        element.Add<CanvasButton>().Clicked += Close;
        element.Box!.Stretch();
    }

    void AddRow(int index, CanvasBox rows)
    {
        var row = Row!.Object.Copy(rows.Object).Get<CanvasToggle>()!;
        row.Name = $"Option {index}";
        row.GetInChildren<CanvasLabel>()?.Text = Options[index];
        row.SetSilently(index == value);
        row.Changed += _ =>
        {
            Close();
            Value = index;
        };
    }

    /// <summary>Below the control, or above it where the canvas ends too soon.</summary>
    void Place(CanvasBox list, float height)
    {
        var own = Box.BoundsIn(veil!.Box!);
        var room = veil.Box!.Rect;
        var top = own.Y - Gap - height >= room.Y ? own.Y - Gap : MathF.Min(own.Bottom + Gap + height, room.Bottom);
        list.AnchorAt(Vector2.Up);
        list.Size = new(own.Width, height);
        list.Object.LocalPosition = new(own.X, top);
    }

    bool Dismiss()
    {
        Close();
        return true;
    }

    IEnumerable<Wait?> CloseWhenHidden()
    {
        while (IsOpen && IsUsable && Box.IsShown) yield return null;
        Close();
    }
}
