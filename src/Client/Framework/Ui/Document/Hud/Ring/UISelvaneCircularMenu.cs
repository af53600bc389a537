using Qel;

namespace Selvane;

/// <summary>One choice of the ring.</summary>
/// <param name="Act">Done when it is chosen.</param>
public sealed record UISelvaneCircularButtonData(string Text, string Description, Func<Picture?> Icon, Action Act);

/// <summary>
/// A ring of choices round the middle of the view, while a key is held. The one towards which the pointer lies is taken by a click.
/// </summary>
public sealed class UISelvaneCircularMenu : ListeningComponent
{
    public const int DisplayLimit = 10;
    const float ButtonSpacing = 340;
    /// <summary>Shares of the way that is left, a second.</summary>
    const float Turning = 15;

    readonly List<Element> buttons = [];
    List<UISelvaneCircularButtonData> shown = [];
    Element screen = null!, content = null!, icon = null!;
    UIFillerElement segment = null!;
    Label text = null!, description = null!;
    int page, selected = -1;

    public static UISelvaneCircularMenu? Instance { get => field.Live(); private set; }

    public bool IsOpen => screen.Displayed;

    /// <summary>The pieces that can be built where the player stands.</summary>
    public Func<IReadOnlyList<UISelvaneCircularButtonData>> Pieces { get; set; } = PiecesOfThisLand;

    static Key OwnKey => SelvaneSettings.Instance?.GetKeySettings().social.key ?? Key.None;

    /// <summary>The land's window says when building begins. Without such a window, the ring itself is the way to it.</summary>
    public static bool IsBuilding => WorldBuilder.Instance is { activeClaim.IsOpenToPlayer: true } builder
        && (builder.buildingState != WorldBuildingState.None || Door<ILandDoor>.Window is null);

    /// <summary>The pieces of one page, and ways to the others and back.</summary>
    public static List<UISelvaneCircularButtonData> PageOf(IReadOnlyList<UISelvaneCircularButtonData> pieces,
        int page, Action<int> turnTo, Action back)
    {
        List<UISelvaneCircularButtonData> entries = [.. pieces.Skip(page * DisplayLimit).Take(DisplayLimit)];
        if (page > 0) entries.Add(new("Prev", "Previous page", Glyph("ChevronLeft"), () => turnTo(page - 1)));
        if (pieces.Count > (page + 1) * DisplayLimit) entries.Add(new("Next", "Next Page", Glyph("ChevronRight"), () => turnTo(page + 1)));
        entries.Add(new("Back", "Return to menu", Glyph("ArrowULeftTop"), back));
        return entries;
    }

    /// <summary>The middle of a button's share of the ring, in degrees clockwise from the top.</summary>
    public static float AngleOf(int button, int count) => (2 * button + 1) * 180f / count;

    public void Show()
    {
        screen.Displayed = true;
        ShowMain();
    }

    public void Hide() => screen.Displayed = false;

    protected override void OnCreated() => Instance = this;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        screen = root.Need("Screen");
        content = root.Need("Main");
        segment = root.Need<UIFillerElement>("Circular-Selection");
        icon = root.Need("Circular-Selection-Icon");
        text = root.Need<Label>("Circular-Selection-Name");
        description = root.Need<Label>("Circular-Selection-Description");
        // The second click would take what comes next in the ring, or set the piece down on the ground behind it.
        wiring.ClickOnce(screen, () => shown.ElementAtOrDefault(selected)?.Act());
        wiring.Escape(DocumentUi.Ring, () =>
        {
            var was = IsOpen;
            Hide();
            return was;
        });
        Hide();
    }

    protected override void OnFrame()
    {
        if (IsBuilding && Router.Take(OwnKey)) Show();
        else if (IsOpen && Input.WasReleased(OwnKey)) Hide();
        if (IsOpen && shown.Count > 0) Follow();
    }

    static List<UISelvaneCircularButtonData> PiecesOfThisLand()
    {
        if (WorldBuilder.Instance is not { } builder) return [];
        return [.. builder.GetBuildObjectsOfCategory(WorldBuilder.EveryCategory, nonItemsOnly: true).OrderBy(static piece => piece.id).Select(piece =>
            new UISelvaneCircularButtonData(piece.buildObjectName, BuildingNeeds.Of(piece, inWholeUnits: true), () => piece.Icon, () =>
            {
                Instance?.Hide();
                builder.StartPlaceBuildObject(piece.id);
            }))];
    }

    static Func<Picture?> Glyph(string name) => () => Resources.Load<Picture>($"icon/{name}");

    void ShowMain() =>
        Offer([new("Build", "What this land allows", Glyph("Hammer"), () => ShowPage(0)), new("Close", "Back to the world", Glyph("Close"), Hide)]);

    void ShowPage(int number)
    {
        page = number;
        Offer(PageOf(Pieces(), page, ShowPage, ShowMain));
    }

    void Offer(List<UISelvaneCircularButtonData> entries)
    {
        shown = entries;
        selected = -1;
        content.Clear();
        buttons.Clear();
        foreach (var (place, entry) in entries.Index())
        {
            var (sin, cos) = MathF.SinCos(AngleOf(place, entries.Count) * Maths.Radians);
            var button = Layout.Need("framework/ring-button").CreateOne();
            button.Style.Translate = new Vector2(ButtonSpacing * sin, -ButtonSpacing * cos);
            LateIcon.Show(button.Need("icon"), entry.Icon);
            buttons.Add(button);
            content.Add(button);
        }
        segment.Value = 1f / entries.Count;
    }

    /// <summary>Selects what lies towards the pointer, whichever way round is shorter.</summary>
    void Follow()
    {
        var way = (Vector2)Input.Pointer - new Vector2(Screen.Width, Screen.Height) / 2;
        var pointed = (int)(Maths.Repeat(MathF.Atan2(way.X, way.Y) / Maths.Radians, 360) * shown.Count / 360);
        if (pointed != selected && pointed < shown.Count) Select(pointed);
        var goal = 360f * selected / shown.Count;
        var turn = Maths.Repeat(goal - (segment.Style.Rotate ?? 0) + 180, 360) - 180;
        segment.Style.Rotate = (segment.Style.Rotate ?? 0) + turn * Maths.Clamp01(Clock.Step * Turning);
    }

    void Select(int button)
    {
        selected = button;
        foreach (var (place, one) in buttons.Index()) one.Classes.Set("builder-circle-icon-selected", place == button);
        LateIcon.Show(icon, shown[button].Icon);
        text.Plain = shown[button].Text;
        description.Text = shown[button].Description;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/ring", DocumentUi.Ring);
        owner.Add<UISelvaneCircularMenu>();
    }
}
