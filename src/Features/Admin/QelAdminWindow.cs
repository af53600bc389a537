namespace Qel;

/// <summary>
/// The console of the game masters: eight pages behind a rail, which send the server's commands. It lies over the HUD and makes no sound.
/// Its gates are a courtesy; the server checks every right itself.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAdminWindow() : GameWindow<QelAdminWindow>("admin/QEL_Admin", order: 33750), IAdminDoor
{
    /// <summary>The lowest admin level that opens it.</summary>
    public const int Gate = 3;

    public enum Section { Items, Currency, Skills, Teleport, Player, World, Server, Icons }

    const float ReadoutTick = 0.25f;

    static readonly string[] NavNames =
    [
        "adm_nav_items", "adm_nav_currency", "adm_nav_skills", "adm_nav_teleport",
        "adm_nav_player", "adm_nav_world", "adm_nav_server", "adm_nav_icons",
    ];

    readonly Dictionary<Section, AdminPage> pages = [];
    Button[] navs = [];
    AdminChips chips = null!;

    /// <summary>The page that is shown, or was when the console closed.</summary>
    public Section Current { get; private set; }

    protected override bool MayOpen
    {
        get
        {
            var level = QelWindowSystem.PlayerAdminLevel();
            if (level < Gate) Log.Warning($"{Tag} refused: adminLevel {level} < {Gate}");
            return level >= Gate && base.MayOpen;
        }
    }

    /// <summary>Turns the open console to a page, which reads anew what it shows.</summary>
    public void Show(Section section)
    {
        if (!IsOpen) return;
        var (before, page) = (pages[Current], pages[section]);
        Current = section;
        foreach (var (index, nav) in navs.Index()) nav.Classes.Set("rail__b--on", index == (int)section);
        foreach (var other in pages.Values) other.Root.Classes.Set("page--on", other == page);
        if (page != before) page.Root.PlayIn("k-pane-in");
        page.Show();
    }

    protected override void Build(Wiring wiring)
    {
        chips = new(Root);
        foot = Need<Label>("adm_foot");
        navs = [.. NavNames.Select(Need<Button>)];
        foreach (var (index, nav) in navs.Index()) wiring.Click(nav, () => Show((Section)index));
        wiring.Click(Need("adm_dim"), Close);
        wiring.Click(Need("adm_spawner"), ToggleSpawner);

        pages[Section.Items] = pages[Section.Currency] = pages[Section.Skills] = new CatalogPage(this, wiring);
        pages[Section.Teleport] = new TeleportPage(this, wiring);
        pages[Section.Player] = new PlayerPage(this, wiring);
        pages[Section.World] = new WorldPage(this, wiring);
        pages[Section.Server] = new ServerPage(this, wiring);
        pages[Section.Icons] = new IconsPage(this, wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        QelHudSystem.HideLegacyAdminPanel();
        Show(Current);
        Foot("");
        wiring.Every(Root, ReadoutTick * 1000, PaintReadouts, firstAfterMs: ReadoutTick * 1000);
        wiring.AtEnd(UnhookGm);
    }

    protected override void Paint() => PaintReadouts();

    protected override void Closed()
    {
        foreach (var page in pages.Values) page.Closed();
    }

    protected override void PlayEntrance() => Card?.PlayIn("win-in", 24, 460);

    void PaintReadouts()
    {
        if (!IsWorldReady)
        {
            Close();
            return;
        }
        HookGm();
        chips.Paint();
        pages[Current].PaintReadouts();
    }

    void ToggleSpawner()
    {
        if (Door<ISpawnEditorDoor>.Window is not { } creator)
        {
            Foot("No mob creator in this scene.");
            return;
        }
        Close();
        Attempt("spawner toggle", creator.ToggleBuildingModeEnabled);
    }
}
