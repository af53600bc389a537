using Selvane;

namespace Qel;

/// <summary>The other members of the party, under the player's own bars. Its head always shows: it is the way to the party's window.</summary>
[StandsIn(Setups.Game, Made.InEachScene)]
public sealed class QelPartyFrame : ListeningComponent
{
    const int SortingOrder = -10, FrameRows = QelPartyCore.PartyCap - 1;
    const float PollSeconds = 0.25f;
    /// <summary>The part of a notch that the layout's own margins keep clear of.</summary>
    const float AbsorbedAtSides = 150, AbsorbedAbove = 40;
    const float OneLineOfEffects = 120, PetGap = 12, ChatHeight = 676;

    readonly List<PartyRow> rows = [];
    readonly List<PartyFx> fx = [];
    Element screen = null!, frame = null!, arrow = null!;
    Element? ownEffects;
    Label count = null!;
    int shownCount = -1;
    double pollAt;

    public static QelPartyFrame? Instance { get => field.Live(); private set; }

    public static Picture? PortraitFor(GroupMember member)
    {
        var name = member.properties.GetValueOrDefault("portrait").Boxed as string;
        return (string.IsNullOrEmpty(name) ? null : PortraitManager.Instance?.LoadPortrait(name)) ?? PortraitForOid(member.oid.ToLong());
    }

    /// <summary>Null for somebody out of sight.</summary>
    public static Picture? PortraitForOid(long oid) => PortraitManager.ForOid(oid);

    /// <summary>Shows a portrait. Without one the element shows what its sheet gives it.</summary>
    public static void PaintPortrait(Element face, Picture? portrait)
    {
        face.Style.BackgroundImage = portrait;
        face.Classes.Set("pf__av-img--real", portrait is not null);
    }

    protected override void OnCreated()
    {
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[Qel Party] duplicate party frame retired; the first frame remains authoritative.", this);
        Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        var root = (Get<Document>() ?? WindowPanel.Show(Object, "party/frames", "Party", SortingOrder)).Root!;
        root.IgnoresPointer = true;
        screen = root.Need("Screen");
        frame = root.Need("party_frame");
        arrow = root.Need("pf_arrow");
        count = root.Need<Label>("pf_count");
        screen.Displayed = false;
        wiring.AtEnd(() => screen.Displayed = false);
        wiring.Tap(arrow, QelPartyWindow.ToggleParty);
        wiring.On<GeometryChange>(root, _ => KeepToSafeArea(root));
        // However many updates a frame brings, they are painted once, before it is drawn.
        wiring.Event(EVENTS.GROUP_UPDATE, () => pollAt = 0);
    }

    protected override void OnLateFrame()
    {
        // The older HUD has rows of its own.
        screen.Displayed = QelHudSystem.Instance is { IsDisplayed: true } && QelHudSystem.useW7Hud;
        if (!screen.Displayed) return;
        if (QelBeckon.ShownPetBar is { } petBar) Seat(petBar);
        if (Clock.UnscaledTime < pollAt) return;
        pollAt = Clock.UnscaledTime + PollSeconds;
        MakeWay();
        Refresh();
    }

    /// <summary>For a second line of the player's own effects.</summary>
    void MakeWay()
    {
        if (ownEffects?.Panel is null) ownEffects = QelHudSystem.Instance?.Root?.Find("hud_ply_fx");
        screen.Classes.Set("pf--low", ownEffects?.Box.Height > OneLineOfEffects);
    }

    /// <summary>
    /// A healer knows the members by their places, so it is the pet's bar that yields: it stands below them, or beside them where it would
    /// reach into the chat.
    /// </summary>
    void Seat(Element petBar)
    {
        var taken = arrow.PanelArea;
        foreach (var cell in frame.Children)
            if (cell.IsShown) taken = Rect.Union(taken, cell.PanelArea);
        var fitsBelow = taken.Bottom + PetGap + petBar.Box.Height <= screen.Box.Height - ChatHeight;
        var seat = fitsBelow ? new Vector2(taken.X + PetGap, taken.Bottom + PetGap) : new(taken.Right + PetGap, taken.Y);
        var origin = petBar.Parent!.PanelArea;
        (petBar.Style.Left, petBar.Style.Top) = (seat.X - origin.X, seat.Y - origin.Y);
    }

    void Refresh()
    {
        var members = SelvaneGroup.Instance?.Members ?? [];
        if (members.Count != shownCount)
        {
            shownCount = members.Count;
            frame.Displayed = members.Count > 0;
            count.Text = $"{QelPartyCore.SizeOf(SelvaneGroup.Instance)} / {QelPartyCore.PartyCap}";
        }
        while (rows.Count < Math.Min(members.Count, FrameRows)) rows.Add(new(frame, rows.Count, Target));
        for (var i = 0; i < rows.Count; i++) rows[i].Show(i < members.Count ? members[i] : null, fx);
    }

    void Target(GroupMember member)
    {
        if (QelSafeClient.HasPlayer) ClientAPI.SetTarget(member.oid.ToLong());
        pollAt = 0;
    }

    void KeepToSafeArea(Element root)
    {
        var (left, _, top, _) = QelHudFx.SafePad(root);
        (screen.Style.Left, screen.Style.Top) = (MathF.Max(0, left - AbsorbedAtSides), MathF.Max(0, top - AbsorbedAbove));
    }
}
