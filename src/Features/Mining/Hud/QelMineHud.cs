using Selvane;

namespace Qel;

/// <summary>
/// The mining layer of the HUD: the prompt at a node, AUTO MINE and the toasts. Work and attuning show on the cast rail; where that is
/// missing or busy, on the layer's own bars. It is built into each HUD when that first has something to show.
/// </summary>
public sealed partial class QelMineHud : ListeningComponent
{
    static QelMineHud? instance;

    Layer? layer;

    /// <summary>The mining HUD's elements within one HUD.</summary>
    sealed class Layer(Element host, Element root)
    {
        public Element Host => host;
        public Element Root => root;
        public MinePrompt Prompt { get; } = new(root);
        public MineBars Bars { get; } = new(root);
        public MineToasts Toasts { get; } = new(root);
        public AutoMineGlyph Glyph { get; } = new(host, root);
    }

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (instance is not null) return;
        instance = Scenes.Kept.Add("QEL UI MineHud", static holder => holder.Add<QelMineHud>()).Get<QelMineHud>();
    }

    public static void Toast(string text)
    {
        if (text.Length > 0) instance?.EnsureBuilt()?.Toasts.Add(text);
    }

    /// <summary>Null for an item without an icon of its own, and until that has come.</summary>
    internal static Picture? IconSprite(int tid) => tid < 1 ? null : LateIcon.Usable(SelvanePrefabManager.Instance?.GetItemIconByID(tid));

    /// <summary>The item that stands for a chamber: today's crystal there, cut.</summary>
    internal static int IconOf(int chamber) => QelMineNet.FamilyOf(QelMineNet.FamilyToday(chamber))?.tids[1] ?? 0;

    internal static bool Auto(QelMineNet.Session? session) =>
        session is not null && (session.auto || session.node != 0 && session.node == QelMineNet.AutoNode);

    /// <summary>The first glint that can be struck now; −1 for none.</summary>
    internal static int LiveGlint()
    {
        if (QelMineNet.Current is not { } session || Auto(session)) return -1;
        for (var i = 0; i < session.glintAt.Length; i++)
        {
            var opens = session.glintAt[i];
            if (opens >= 0 && opens <= Clock.UnscaledTime && Clock.UnscaledTime <= opens + QelMineNet.StrikeWindowMs / 1000.0) return i;
        }
        return -1;
    }

    protected override void Listen(Wiring wiring)
    {
        QelMineWorld.Notice += Toast;
        QelMineNet.WorldChanged += FetchIcons;
        QelMineNet.Refined += OnRefined;
        wiring.AtEnd(() =>
        {
            QelMineWorld.Notice -= Toast;
            QelMineNet.WorldChanged -= FetchIcons;
            QelMineNet.Refined -= OnRefined;
        });
        ListenForCasts(wiring);
    }

    protected override void OnFrame()
    {
        var inMiningMap = QelMineNet.InMiningMap;
        if (!inMiningMap) EndRail(completed: false);
        if ((inMiningMap ? EnsureBuilt() : Standing) is not { } shown) return;
        if (inMiningMap) PaintRail();
        Paint(shown);
    }

    void Paint(Layer shown)
    {
        var railOwns = QelCastRail.Owns(railToken);
        shown.Glyph.Paint();
        shown.Prompt.Paint(railShowsWork: railOwns && railKind == RailKind.Mining);
        shown.Bars.Paint(railOwns);
        shown.Toasts.Tick();
    }

    /// <summary>The layer, unless its HUD has gone.</summary>
    Layer? Standing => layer = layer is { Root.Panel: not null } && layer.Host == QelHudSystem.Instance?.Root ? layer : null;

    Layer? EnsureBuilt()
    {
        if (Standing is not null || QelHudSystem.Instance?.Root is not { Panel: not null } host) return layer;
        var root = Layout.Need("hud/mining").CreateOne();
        host.Add(root);
        // A toast may ask for it late in a frame, which must not show all that the layout holds.
        Paint(layer = new(host, root));
        return layer;
    }

    /// <summary>The rail takes its icon once, when a cast begins; so they are asked for ahead.</summary>
    static void FetchIcons()
    {
        if (!QelMineNet.InMiningMap) return;
        foreach (var family in QelMineNet.Assign.Values.Distinct().Select(QelMineNet.FamilyOf).OfType<QelMineNet.Family>())
            _ = (IconSprite(family.tids[0]), IconSprite(family.tids[1]));
    }

    static void OnRefined(string fam, int tier, int times)
    {
        if (QelMineNet.FamilyOf(fam) is { tids: var tids } && tier >= 0 && tier < tids.Length)
            Toast($"Refined {times} x {ItemNames.OrNumber(tids[tier])}");
    }
}
