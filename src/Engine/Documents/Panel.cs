namespace Diya;

/// <summary>A layer of the screen that documents are shown on, and how large their units are. Panels with a higher order lie on top.</summary>
public sealed partial class Panel : EngineObject
{
    static readonly List<Panel> all = [];
    static bool sorted = true;

    public Panel(string name = "")
    {
        Name = name;
        Root = new() { Name = name, IgnoresPointer = true };
        all.Add(this);
        Root.BecomeRootOf(this);
        Rise();
    }

    public override string Name { get; set; }

    /// <summary>Of panels with equal order the one lies on top to which something was added last.</summary>
    public float Order
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Rise();
        }
    }

    /// <summary>The top of everything that is shown here. It is as large as the panel.</summary>
    public Element Root { get; }

    /// <summary>The focused element, when it is in this panel.</summary>
    public Element? Focused { get; internal set; }

    /// <summary>When set, the panel is drawn into this picture instead of the screen.</summary>
    public RenderTarget? Target
    {
        get;
        set
        {
            if (field == value) return;
            Root.DisturbAll();
            field = value;
            ownPicture?.Release();
            ownPicture = value is not null && ScreenPainter.Picture is not null ? new() : null;
            Root.DisturbAll();
        }
    }

    /// <summary>All panels, the topmost first.</summary>
    public static IReadOnlyList<Panel> TopDown
    {
        get
        {
            if (sorted) return all;
            sorted = true;
            all.Sort(static (a, b) => a.Order != b.Order ? b.Order.CompareTo(a.Order) : b.risen.CompareTo(a.risen));
            return all;
        }
    }

    /// <summary>A panel with the same settings and nothing in it.</summary>
    public Panel Copy(string name) => new(name) { Order = Order, Scaling = Scaling, Reference = Reference, Match = Match, Scale = Scale };

    /// <summary>How many of <see cref="Screen.Hidden"/> are hidden by the panels above.</summary>
    internal int HiddenAreas { get; set; }

    UiPicture? ownPicture;
    int risen;
    static int lastRisen;

    /// <summary>Where the panel is painted; null when nothing is drawn at all.</summary>
    internal UiPicture? Picture => ownPicture ?? ScreenPainter.Picture;

    /// <summary>Goes above all others of the same order.</summary>
    internal void Rise()
    {
        risen = ++lastRisen;
        PanelInput.Raise(this);
        sorted = false;
        Root.DisturbAll();
    }

    protected override void OnRelease()
    {
        Root.DisturbAll();
        Root.LeavePanel();
        ownPicture?.Release();
        all.Remove(this);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        all.Clear();
        waiting.Clear();
        Engine.Each(FrameStep.DocumentLayout, Update);
    }
}
