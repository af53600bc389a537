/*
 * Shows what the player can do, or is doing, at a node or vein stone. On each Paint, Wanted reads
 * the mining state into a small value. That value is compared with the one drawn last, so text and
 * icon are rewritten only on a difference, while visibility and the fill are set each time. A
 * click acts on the mode drawn last, so it does what the player was shown.
 */
using static Qel.QelMineNet;

namespace Qel;

/// <summary>Offers the node or the vein stone in reach, and shows the work on it when the rail does not.</summary>
sealed class MinePrompt
{
    /// <summary>In metres along the ground.</summary>
    const float StoneReach = 5;

    /// <summary>
    /// Hidden comes first so that `default` of Shown means nothing to show. That literal skips the
    /// parameter defaults and leaves Seconds at 0 instead of -1, which does not show, as Write is
    /// not run for Hidden.
    /// </summary>
    enum Mode { Hidden, Mine, Mining, Stone }

    /// <summary>All that its words follow from.</summary>
    /// <param name="Subject">A node, or the chamber of a stone.</param>
    /// <param name="Seconds">Below 0 for none.</param>
    readonly record struct Shown(Mode Mode, int Subject = 0, int Icon = 0, int Variety = 0, bool IsAuto = false, int Seconds = -1);

    readonly Element prompt, fill, icon;
    readonly Label verb, name, time;
    Shown shown;

    public MinePrompt(Element layer)
    {
        prompt = layer.Need("qel_mine_prompt");
        fill = layer.Need("qel_mine_fill");
        icon = layer.Need("qel_mine_icon");
        verb = layer.Need<Label>("qel_mine_verb");
        name = layer.Need<Label>("qel_mine_name");
        time = layer.Need<Label>("qel_mine_time");
        prompt.On<Click>(_ => OnPrompt());
    }

    public void Paint(bool railShowsWork)
    {
        var wanted = Wanted();
        if (wanted.Mode == Mode.Mining && railShowsWork) wanted = default;
        prompt.Displayed = wanted.Mode != Mode.Hidden;
        // The fill moves between rewrites of the text, so it is set before the comparison below
        // can return. A progress of 0.25 gives 25 percent.
        fill.Style.Width = Length.Percent(wanted.Mode == Mode.Mining ? (Current?.Progress ?? 0) * 100 : 0);
        if (wanted == shown) return;
        // Compared before `shown` is overwritten. Hiding sets the icon to 0 and clears it, so the
        // same icon is set again when the prompt returns.
        if (wanted.Icon != shown.Icon) SetIcon(wanted.Icon);
        shown = wanted;
        if (shown.Mode != Mode.Hidden) Write();
    }

    static Shown Wanted()
    {
        // The order decides what wins: running work, then a start not yet confirmed, then a node
        // in reach, and a stone only when none of these applies. Whole seconds, rounded up, keep
        // the value equal for up to a second: 2.9 and 2.1 both show as 3.
        if (!InMiningMap || Travelling) return default;
        if (Current is { } work)
            return About(Mode.Mining, work.node) with { IsAuto = QelMineHud.Auto(work), Seconds = (int)MathF.Ceiling(work.Left) };
        if (PendingStartNode != 0) return About(Mode.Mining, PendingStartNode);
        if (QelMineWorld.NearestNode is not 0 and var near)
        {
            var ms = ActMs(Nodes.GetValueOrDefault(near));
            return About(Mode.Mine, near) with { Seconds = ms >= 1 ? (int)Math.Ceiling(ms / 1000.0) : -1 };
        }
        return QelSafeClient.Player is { } player && NearStone(player.Position) is >= 1 and var chamber
            ? new(Mode.Stone, chamber, QelMineHud.IconOf(chamber))
            : default;
    }

    static Shown About(Mode mode, int node) => new(mode, node, NodeIcon(Nodes.GetValueOrDefault(node), StateOf(node)), StateOf(node)?.var ?? 0);

    /// <summary>The chamber whose stone is in reach; 0 for none.</summary>
    public static int NearStone(Vector3 pos)
    {
        foreach (var chamber in Chambers.Values)
            if (chamber.stone != Vector3.Zero && (chamber.stone - pos).Flat.Length <= StoneReach) return chamber.id;
        return 0;
    }

    void Write()
    {
        // For a stone the subject is a chamber's id, so this may find nothing or an unrelated
        // node; the Stone branches below do not use it.
        var node = Nodes.GetValueOrDefault(shown.Subject);
        verb.Text = shown.Mode switch
        {
            Mode.Stone => "ATTUNE",
            Mode.Mine => Verb(node),
            _ => $"{(shown.IsAuto ? "AUTO-" : "")}{Acting(node)}…",
        };
        var called = shown.Mode == Mode.Stone ? $"Vein Stone - {Chambers[shown.Subject].name}" : NodeName(node, StateOf(shown.Subject));
        name.Text = RichText.Escape(called);
        time.Text = shown.Seconds < 0 ? "" : $"{shown.Seconds}s";
        prompt.Classes.Set("mine__prompt--working", shown.Mode == Mode.Mining);
    }

    void SetIcon(int tid)
    {
        if (tid < 1) LateIcon.Clear(icon);
        else LateIcon.ShowWhenThere(icon, () => QelMineHud.IconSprite(tid), static () => { });
    }

    void OnPrompt()
    {
        // It stops what it has begun, and then makes way: a second click would call the work off, or walk away from it.
        Router.CountOnce();
        if (shown.Mode == Mode.Mine) QelMineWorld.PressMine();
        else if (shown.Mode == Mode.Mining) Cancel();
        else if (shown.Mode == Mode.Stone) OpenResources("veins");
    }

    static void OpenResources(string page)
    {
        // The door may have no window, or the window may stay shut; in both cases the player is
        // told how to get there.
        var window = Door<IResourcesDoor>.Window;
        window?.OpenOn(page);
        if (window is not { IsOpen: true }) QelMineHud.Toast("Open RESOURCES from the menu to travel between the veins.");
    }
}
