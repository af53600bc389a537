namespace Selvane;

/// <summary>
/// The plate over a character: the name with all that belongs to it, the guild's emblem, and the mark of somebody who has a quest or a service.
/// </summary>
[Order(ComponentStep.Followers)] // After the bodies, which may still turn late in a frame: the name would be seen from behind.
public sealed partial class SelvaneMobName : ListeningComponent
{
    /// <summary>Every size of letters in the settings is drawn this much smaller.</summary>
    const float FontTrim = 0.78f;
    const float RepaintSeconds = 0.25f, LineHeight = 1.28f;
    /// <summary>
    /// In metres: as far as the player's own spear may lean between the name and the camera; and before any other head a horn, a pole or the
    /// roof of a stall, which would cut the name in two.
    /// </summary>
    const float BeforeOwnWeapon = 1, BeforeRoof = 2;

    /// <summary>Those that ask for nothing but a repaint.</summary>
    static readonly string[] followed =
    [
        "title", "qelPatron", "subTitle", "level", "reaction", "aggressive", "adminLevel", "questavailable", "questinprogress",
        "questconcludable", "dialogue_available", "itemstosell", "nameDisplay", "guildName", "guildEmblem", "deadstate", "bankteller",
        "pvpMark", "pvpRankName", "inPvp", "rpChangeName", "rpColorName", "pvpFaction", "faction", "qelPkState", "qelPkOn",
    ];

    static readonly List<SelvaneMobName> s_liveNameplates = [];

    /// <summary>Stands in for a name that is not to be shown.</summary>
    public string textfield = "";
    public bool nameOnSelf;

    readonly Wiring watching = new();
    SelvaneNode? node;
    SceneObject anchor = null!;
    double repaintAt, tickAt;

    /// <summary>Null until it has started.</summary>
    public WorldText? NameRichLabel { get; private set; }
    public WorldText? QuestRichLabel { get; private set; }

    static SelvaneSettings? Settings => SelvaneSettings.Instance;

    /// <summary>The name goes with the fall, which waits for the arrow.</summary>
    bool IsDead => Is("deadstate") && !Qel.CombatImpactSync.HoldsDeath(node!.Oid);

    public static bool InCharacterScene() => Scenes.Active.Name == ClientAPI.Instance?.characterSceneName;

    /// <summary>For when the player's own standing in PvP has changed, by which all others are coloured.</summary>
    public static void RefreshAllPvpNames()
    {
        foreach (var plate in s_liveNameplates)
            if (plate is { IsActive: true, node: not null }) plate.UpdateNameDisplay(true);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.UPDATE_LANGUAGE, DisplayPreferences.TitlesSwitched], Rename);
        wiring.Events([EVENTS.GROUP_UPDATE, "GROUP_MEMBERS_UPDATED", "GROUP_LEAVE"], () => UpdateNameDisplay(true));
    }

    protected override void OnStarted()
    {
        s_liveNameplates.Add(this);
        room = new(this) { Hangs = true };
    }

    protected override void OnFrame()
    {
        if (Settings is not { } settings) return;
        if (anchor.Live() is null) Build(settings);
        if (node is null && (node = Get<SelvaneNode>()) is not null) Watch(node);
        if (Clock.Time >= repaintAt)
        {
            repaintAt = Clock.Time + RepaintSeconds;
            UpdateIcon(settings);
            MarkOnMap(settings);
            MarkAsMate();
            RefreshNameHeight();
            UpdateNameDisplay(true);
        }
        if (Clock.Time >= tickAt)
        {
            tickAt = Clock.Time + PlateTickSeconds;
            ShowWithinReach();
        }
        SpecialTitleGlow();
    }

    protected override void OnLateFrame()
    {
        if (NameRichLabel.Live() is not { Enabled: true } label || Camera.Main is not { } camera) return;
        FollowHead();
        label.Object.Rotation = camera.Object.Rotation;
        // In every frame: a name that grew in steps would twitch while the player runs towards it.
        FitTo(camera);
        KeepToItsRoom(camera, label);
    }

    protected override void OnDestroyed()
    {
        s_liveNameplates.Remove(this);
        room?.Hangs = false;
        watching.Dispose();
        anchor.Live()?.Destroy();
    }

    void Build(SelvaneSettings settings)
    {
        anchor = OverheadText.Child(Object, "mob");
        var name = OverheadText.Child(anchor, "mobName");
        NameRichLabel = name.GetOrAdd<WorldText>();
        Dress(NameRichLabel, settings);
        QuestRichLabel = OverheadText.Child(name, "mobQuest").GetOrAdd<WorldText>();
        QuestRichLabel.Size = settings.GetNpcInfoTextSize * FontTrim;
        QuestRichLabel.Colour = settings.GetNpcInfoTextColor;
        emblem = OverheadText.Child(name, "mobEmblem").GetOrAdd<SpriteRenderer>();
        emblem.Order = 100;
        emblem.Enabled = false;
        nameBaseSize = NameRichLabel.Size;
        shown = null;
        shownMark = null;
        emblemOf = null;
        InitialPlateHeight();
        SetPlateScale(1);
    }

    static void Dress(WorldText label, SelvaneSettings settings)
    {
        // Not yet bold, so that the player's own name can be.
        label.Family = settings.MobNameFont ?? Fonts.Body;
        label.Weight = 600;
        label.Size = settings.MobNameFontSize * FontTrim;
        label.LineHeight = LineHeight;
        label.Anchor = TextAnchor.LowerCentre;
        label.Margin = new(settings.MobNameMargin.X, 0, settings.MobNameMargin.Z, 0);
        label.Colour = settings.MobNameDefaultColor;
        label.Outline = Maths.Clamp01(settings.MobNameOutlineWidth);
        label.OtherOutline = lockedRim;
        // A name is as clear at the end of its reach as near by.
        label.Overrides.Set("_FogOn", 0f);
    }

    void Watch(SelvaneNode watched)
    {
        void On(string property, PropertyChangeEventHandler handler)
        {
            watched.RegisterObjectPropertyChangeHandler(property, handler);
            watching.AtEnd(() => watched.RemoveObjectPropertyChangeHandler(property, handler));
        }

        PropertyChangeEventHandler repaint = (_, _) => UpdateNameDisplay(true);
        foreach (var property in followed) On(property, repaint);
        On("displayName", (_, _) => Rename());
        On("pvpMarkTime", (_, _) => TimePvpMark());
        Rename();
    }

    bool Is(string property) => node?.CheckBooleanProperty(property) is true;
    EncodedValue Property(string property) => node?.FindProperty(property) ?? default;
    string TextOf(string property) => Property(property).Is(out string? text) ? text : "";
    int? NumberOf(string property) => Property(property).Is(out int number) ? number : null;
}
