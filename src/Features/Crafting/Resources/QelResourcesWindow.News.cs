/*
 * Connects the open window to mining, the foundation and alchemy. Subscribe attaches the handlers
 * and leaves their removal to the wiring's end, while Ask requests fresh data. Most answers only
 * schedule a repaint; refusals also become a toast and release what was waiting.
 */
using Selvane;

namespace Qel;

// What the open window asks the services for, and what it hears from them.
public sealed partial class QelResourcesWindow
{
    /// <summary>
    /// Kept apart from the window's wiring because the alchemy source can be replaced while the
    /// window stays open.
    /// </summary>
    readonly Wiring alchemyNews = new();

    void Ask()
    {
        askedAt = Now;
        // Families that are already loaded count as an answer.
        worldAnswered = QelMineNet.Families.Count > 0;
        if (!QelMineNet.InMiningMap) QelMineNet.Hello(force: true);
        QelMineNet.AskMe();
        QelMineNet.AskMissions();
        QelFoundationClient.RequestInfo();
        FollowAlchemy();
    }

    void Subscribe(Wiring wiring)
    {
        foreach (var change in (string[])["INVENTORY_UPDATE", "EQUIPPED_UPDATE", "CURRENCY_UPDATE"]) wiring.Event(change, PaintSoon);
        QelMineNet.EnsureAttached();
        QelMineNet.WorldChanged += OnWorld;
        QelMineNet.MeChanged += OnProgress;
        QelMineNet.MissionsChanged += OnProgress;
        QelMineNet.NodesChanged += OnNodes;
        QelMineNet.Refined += OnRefined;
        QelMineNet.Refused += OnRefused;
        QelFoundationClient.Changed += PaintSoon;
        // Each handler added above needs its counterpart here, or a closed window would go on
        // reacting and a reopened one would react twice.
        wiring.AtEnd(() =>
        {
            QelMineNet.WorldChanged -= OnWorld;
            QelMineNet.MeChanged -= OnProgress;
            QelMineNet.MissionsChanged -= OnProgress;
            QelMineNet.NodesChanged -= OnNodes;
            QelMineNet.Refined -= OnRefined;
            QelMineNet.Refused -= OnRefused;
            QelFoundationClient.Changed -= PaintSoon;
            alchemyNews.Dispose();
        });
    }

    void FollowAlchemy()
    {
        // Drops the handlers of the previous source first. The closure below holds its own source,
        // so it detaches from the right one even after Alchemy has changed.
        alchemyNews.Dispose();
        PaintSoon();
        if (Alchemy is not { } source) return;
        source.Changed += PaintSoon;
        source.Said += OnAlchemySaid;
        alchemyNews.AtEnd(() =>
        {
            source.Changed -= PaintSoon;
            source.Said -= OnAlchemySaid;
        });
        // Asked last, so that an immediate answer finds its handlers attached.
        source.Ask();
    }

    void OnWorld()
    {
        worldAnswered = true;
        PaintSoon();
    }

    void OnProgress()
    {
        missions.Answered();
        PaintSoon();
    }

    void OnNodes(IReadOnlyList<int> changed)
    {
        // Vein changes show only on the veins page, so other pages are spared the repaint.
        if (page == Pg.Veins) PaintSoon();
    }

    void OnRefined(string family, int grade, int count)
    {
        refinery.OnRefined(family, grade, count);
        PaintSoon();
    }

    void OnRefused(string code, string text)
    {
        Say(text, warn: true);
        missions.Answered();
    }

    void OnAlchemySaid(string text, bool warn)
    {
        Say(text, warn);
        // Only a warning counts as a refusal; other sentences leave the alchemy page as it is.
        if (warn) alchemy.Refused();
    }
}
