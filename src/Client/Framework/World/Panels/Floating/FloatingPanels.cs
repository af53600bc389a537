/*
 * Turns combat and chat events into texts over heads, in one of two modes. With UseNewCombatTexts,
 * Listen fills the pool and each event borrows from it; without, FollowObjects keeps a panel in
 * activePanels for each character that qualifies. OnCombat and OnSaid pick the panel and fill it,
 * and OnLateFrame then places what is in use. The switches have to be set before Listen, which
 * reads them once to decide what to build and which events to hear.
 */
using Qel;

namespace Selvane;

/// <summary>Puts the numbers of a fight and the lines of the chat above those whom they are about.</summary>
public abstract partial class FloatingPanels<T> : ListeningComponent where T : class, IFloatingPanel
{
    public bool showCombatText = true, showFloatingChatBubbles = true, showPlayerName;
    /// <summary>Each text borrows a panel from a pool. Otherwise everybody has a panel for good, which is a name plate as well.</summary>
    public bool UseNewCombatTexts = true;

    readonly Dictionary<SelvaneObjectNode, T> activePanels = [];

    public void AddObject(SelvaneObjectNode objNode)
    {
        // A second panel for the same node would push the first out of the dictionary, and
        // RemovePanels could no longer find it.
        if (UseNewCombatTexts || objNode.MobController is null || activePanels.ContainsKey(objNode) || !Overhead.ShowsName(objNode)) return;
        (activePanels[objNode] = MakeHidden()).SetMobDetails(objNode, showName: objNode is not SelvanePlayer || showPlayerName);
    }

    protected abstract T MakePanel();
    protected abstract void RemovePanel(T panel);
    /// <summary>
    /// Asked before a panel is borrowed, so that a kind without a text does not take the place of
    /// one that is still showing.
    /// </summary>
    protected abstract bool Shows(string? kind);

    protected abstract void ShowCombatText(T panel, CombatWords happened);

    protected override void Listen(Wiring wiring)
    {
        if (UseNewCombatTexts) FillPool();
        else FollowObjects(wiring);
        if (showCombatText) wiring.Event(EVENTS.COMBAT_EVENT, OnCombat);
        if (showFloatingChatBubbles) wiring.Event(EVENTS.CHAT_MSG_SAY, OnSaid);
        wiring.AtEnd(RemovePanels);
    }

    // Late, when the camera has moved.
    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } cam) return;
        // The mode chosen in Listen fills either the pool or activePanels, so one of these two
        // passes has nothing to do.
        UpdatePool(cam);
        foreach (var (node, panel) in activePanels)
            if (node.SceneObject.Live() is { } body) Place(panel, cam, body, node.Position, body.GetInChildren<Renderer>());
    }

    void FollowObjects(Wiring wiring)
    {
        if (QelSafeClient.Player is { } player) AddObject(player);
        if (QelSafeClient.World is not { } world) return;
        world.ObjectAdded += Added;
        world.ObjectRemoved += Removed;
        // The local world is captured, so the handlers leave the same world that they joined, even
        // if the client has another by then.
        wiring.AtEnd(() => world.ObjectAdded -= Added);
        wiring.AtEnd(() => world.ObjectRemoved -= Removed);

        void Added(object? sender, SelvaneObjectNode node) => AddObject(node);

        void Removed(object? sender, SelvaneObjectNode node)
        {
            if (activePanels.Remove(node, out var panel)) Remove(panel);
        }
    }

    void OnCombat(SelvaneEventData news)
    {
        var happened = new CombatWords(news.eventArgs);
        if (!Shows(happened.Kind)) return;
        // An event without a target is about a building, with the claim's id in SecondValue and
        // the piece's in Stat. In pool mode each hit borrows a panel of its own, so quick hits
        // stand side by side; a lasting panel shows only the latest.
        var panel = happened.Target is not { } target ? LendToBuilding(claim: happened.SecondValue, piece: happened.Stat)
            : UseNewCombatTexts ? Lend(target)
            : activePanels.GetValueOrDefault(target);
        if (panel is not null) ShowCombatText(panel, happened);
    }

    T? LendToBuilding(string? claim, string? piece)
    {
        SelvaneLogger.LogDebugMessage($"OnEvent claimId={claim} claimObjectId={piece}");
        // Whatever is missing on the way, from the builder to the piece itself, ends in null and
        // shows no text.
        var building = WorldBuilder.Instance?.GetClaim(claim.AsInt() ?? -1)?.claimObjects.GetValueOrDefault(piece.AsInt() ?? -1).Live();
        return UseNewCombatTexts && building is not null ? Lend(null, building) : null;
    }

    void OnSaid(SelvaneEventData said)
    {
        SelvaneLogger.LogDebugMessage($"Got chat say event with numargs: {said.eventArgs.Length}");
        // What the chat keeps to itself is not said aloud either.
        if (ChatIntake.Read(EVENTS.CHAT_MSG_SAY, said.eventArgs, whisperTo: null) is null) return;
        if (CombatWords.Node(said.eventArgs.ElementAtOrDefault(3)) is not { } speaker) return;
        // Unlike a hit, a line of chat goes to the panel that the speaker already has on show, so
        // a new line replaces the last one.
        var panel = UseNewCombatTexts ? Following(speaker) ?? Lend(speaker) : activePanels.GetValueOrDefault(speaker);
        panel?.ShowChatBubble(said.eventArgs[0] ?? "");
    }

    static void Place(T panel, Camera cam, SceneObject body, Vector3 foot, Renderer? renderer)
    {
        // Without a renderer it is enough to be in front of the camera. With one, its bounds must
        // be in view, and if it is not being drawn, the body's own point must lie on the screen:
        // (0.5, 1.2, 8) fails, as 1.2 is above the top edge.
        var isInView = renderer is null ? cam.WorldToViewport(body.Position).Z > 0
            : cam.Sees(renderer.Bounds) && (!renderer.IsVisible || cam.WorldToViewport(body.Position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 });
        // The limit itself still counts: at a RenderDistance of 50, a foot 50 metres away is
        // shown.
        panel.IsShown = isInView && Vector3.Distance(cam.Object.Position, foot) <= panel.RenderDistance;
        if (panel.IsShown) panel.RunUpdate(cam, foot);
    }

    T MakeHidden()
    {
        var panel = MakePanel();
        panel.ClearTexts();
        panel.IsShown = false;
        return panel;
    }

    void RemovePanels()
    {
        foreach (var panel in activePanels.Values.Concat(ALLcombatTextData.Select(record => record.FloatingPanel))) Remove(panel);
        activePanels.Clear();
        ALLcombatTextData.Clear();
    }

    void Remove(T panel)
    {
        // Letting go of the node first takes the panel's handlers off it; a node that lives on
        // would otherwise go on calling a removed panel.
        panel.SetMobDetails(null, showName: false);
        panel.ClearTexts();
        RemovePanel(panel);
    }
}
