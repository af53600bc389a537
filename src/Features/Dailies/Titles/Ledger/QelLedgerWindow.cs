using Selvane;

namespace Qel;

/// <summary>The ledger of names: every title, what it takes and grants, and the one that is worn.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelLedgerWindow()
    : GameWindow<QelLedgerWindow>("titles/ledger", order: 33695, suppressor: "ledger", hold: "Qel.Ledger"), ITitlesDoor, ITitleQuests
{
    const float PollMs = 500, NarrowBelow = 2600;

    /// <summary>The ids of the titles that are held; null until the first report, which brings no cards.</summary>
    HashSet<int>? boundSeen;
    int selId = -1;
    /// <summary>A selected face that has no title.</summary>
    QelTitleBadges.Badge? collSel;
    string wornCache = "";

    Entry? Selected => byId.GetValueOrDefault(selId);

    protected override bool HasMockSource => Src is not SelvaneSource;
    protected override bool MayOpen => Src.WorldReady;

    IEnumerable<int> ITitleQuests.ChainQuests() => QelTitleQuests.Instance?.ChainQuests() ?? [];

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, () =>
        {
            hasAnyData = true;
            pendingWear.Land();
            WatchArrivals();
            PaintSoon();
        });
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.QUEST_LOG_UPDATE], PaintSoon);
        QelTitleQuests.Result += OnTitleResult;
        wiring.AtEnd(() => QelTitleQuests.Result -= OnTitleResult);
    }

    protected override void Build(Wiring wiring)
    {
        BuildChapters(wiring);
        BuildChips(wiring);
        BuildBody(wiring);
        wiring.Click(Need("lg_rite_go"), RitePressed);
        wiring.Tap(Need("lg_begin"), BeginPressed);
        foreach (var view in Root.FindAll<ScrollView>()) QelDragScroll.Enable(view);
        QelScrollFade.Attach(Need<ScrollView>("lg_scroll"));
        QelScrollFade.Attach(Need<ScrollView>("lg_colscroll"));
    }

    protected override void Opened(Wiring wiring)
    {
        chapter = 0;
        filter = Filter.All;
        byProgress = false;
        wornCache = Src.WornTitle;
        pendingWear.Land();
        Src.Request();
        QelWindowGround.Paint(Need("lg_paint"), "emperors-tomb");
        wiring.Every(Root, PollMs, Tick, firstAfterMs: PollMs);
    }

    protected override void Closed()
    {
        QelOverlay.Cancel(beginAnswer);
        QelUIAudio.Tick();
    }

    protected override void Dock()
    {
        PadToSafeArea(Need("lg_pad"), side: 36, top: 26, bottom: 22);
        Need("Screen").Classes.Set("rw--narrow", Root.Resolved.Width is > 0 and < NarrowBelow);
    }

    protected override void Paint()
    {
        Rebuild();
        if (chapter != CollectionChapter && (Selected is not { } selected || selected.chapter != chapter || !Mine(selected)))
            (selId, collSel) = (entries.Find(entry => entry.chapter == chapter)?.a.id ?? -1, null);
        PaintHeader();
        PaintBody();
        PaintColumn();
    }

    void Tick()
    {
        if (!Src.WorldReady) SetOpen(false);
        if (Src.WornTitle == wornCache) return;
        wornCache = Src.WornTitle;
        pendingWear.Land();
        PaintSoon();
    }

    void Select(Entry entry)
    {
        selId = entry.a.id;
        collSel = null;
        PaintSoon();
    }

    /// <summary>Shows a card for each title that is newly held, whether the window is open or not.</summary>
    void WatchArrivals()
    {
        var isFirst = boundSeen is null;
        boundSeen ??= [];
        foreach (var title in Src.Achievements.Where(static title => title is { id: > 0, active: true, name.Length: > 0 }))
        {
            if (!boundSeen.Add(title.id) || isFirst) continue;
            QelOverlay.NameBound(title.name, QelTitleBadges.ArtFor(title.name), TitlePerks.PerkLine(categories?.GetMetadata(title.id)));
        }
    }

    static Element Make(string layout) => Layout.Need($"titles/{layout}").CreateOne();

    static Label L(string text, string classes)
    {
        var label = new Label { Plain = QelLocalize.T(text), IgnoresPointer = true };
        label.Classes.AddAll(classes);
        return label;
    }
}
