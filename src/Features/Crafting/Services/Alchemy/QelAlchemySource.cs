/*
 * Feeds the resources window from QelAlchNet and passes the window's requests back to it. Listen
 * subscribes to the service's events and sets this component as the window's source; its end
 * handler undoes both. The end of a scene load plans a forced ask, which OnFrame sends AskDelay
 * seconds later, and OnFrame also looks for overdue brews every TickGap. An ask sends "hello"
 * while there is no catalogue, and otherwise asks for the player's state alone.
 */
using Selvane;
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>
/// Alchemy for the resources window: the service's state as rows to show, kept fresh after journeys and when a brew's time is up.
/// </summary>
public sealed partial class QelAlchemySource : ListeningComponent, IAlchemySource
{
    const int BrewRows = 3;
    /// <summary>In seconds. The first lets the rush of replies after a scene load pass.</summary>
    const float AskDelay = 2, TickGap = 0.5f;

    readonly Dictionary<string, AlchemyRecipe> recipeById = [];
    long lastOid;
    /// <summary>
    /// askAt is the time of the planned ask, or -1 while none is planned.
    /// </summary>
    double askAt = -1, nextTick;

    public static QelAlchemySource? Instance { get; private set; }

    public bool Ready => QelAlchNet.Ready;
    public bool On => QelAlchNet.On;
    public int MortarRatio => QelAlchNet.MortarRatio;
    public long MortarFee => QelAlchNet.MortarFee;
    public int Rank => QelAlchNet.Rank;
    public int RankMax => QelAlchNet.RankMax;
    public int SlotsMax => QelAlchNet.SlotsMax;
    public string Bloom => QelAlchNet.MapName(QelMineNet.Bloom);

    public List<AlchemyPlant> Plants { get; } = [];
    public List<AlchemyFamily> Families { get; } = [];
    public List<AlchemyRecipe> Recipes { get; } = [];
    public List<AlchemyBrew> Brews { get; } = [];

    /// <summary>
    /// The share of the present rank's experience that has been gained: from 100 to 300, an Xp of
    /// 150 gives 50 / 200 = 0.25. It is 1 at the highest rank, and 0 while the two bounds are
    /// equal, as they are before the first report.
    /// </summary>
    public float RankProgress =>
        Rank >= RankMax ? 1
        : (double)QelAlchNet.XpHi - QelAlchNet.XpLo is >= 1 and var band
            ? (float)Math.Clamp(((double)QelAlchNet.Xp - QelAlchNet.XpLo) / band, 0, 1)
        : 0;

    public event Action? Changed;
    public event Action<string, bool>? Said;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Instance is not null) return;
        Instance = Scenes.Kept.Add("QEL Alchemy", static holder => holder.Add<QelAlchemySource>()).Get<QelAlchemySource>();
    }

    public void Grind(string plant, int times) => QelAlchNet.Grind(plant, times);
    /// <summary>
    /// The window counts slots from 0, the server from 1.
    /// </summary>
    public void Collect(int slot) => QelAlchNet.Collect(slot + 1);
    public void Ask() => Ask(force: false);

    /// <summary>
    /// The choice is an index into the recipe's choices, while the server gets the chosen item's
    /// id. A recipe that is unknown or has no choices goes out with 0. If there are choices, an
    /// index outside them, such as -1, sends nothing and tells the player to choose.
    /// </summary>
    public void Brew(string recipe, int choice)
    {
        if (QelAlchNet.RecipeOf(recipe) is not { choices: [_, ..] choices }) QelAlchNet.Brew_(recipe, 0);
        else if (choices.ElementAtOrDefault(choice) is { } chosen) QelAlchNet.Brew_(recipe, chosen.tid);
        else Say("Choose what to brew first.", warn: true);
    }

    protected override void Listen(Wiring wiring)
    {
        QelAlchNet.EnsureAttached();
        QelAlchNet.CatalogChanged += OnCatalog;
        QelAlchNet.MeChanged += OnMe;
        QelAlchNet.Received += OnResult;
        QelAlchNet.Refused += OnRefused;
        wiring.Event("LOADING_SCENE_END", OnSceneEnd);
        wiring.StayEnded(ForgetRealm);
        // Comes before the window is given this source, so that it finds its brew rows even if no
        // reply has come yet.
        RebuildBrews();
        Alchemy = this;
        wiring.AtEnd(() =>
        {
            QelAlchNet.CatalogChanged -= OnCatalog;
            QelAlchNet.MeChanged -= OnMe;
            QelAlchNet.Received -= OnResult;
            QelAlchNet.Refused -= OnRefused;
            // Another source may have been set since, and that one must stay.
            if (Alchemy == this) Alchemy = null;
        });
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnFrame()
    {
        var now = Diya.Clock.UnscaledTime;
        if (askAt > 0 && now >= askAt)
        {
            // Cleared first, so that one plan leads to one ask.
            askAt = -1;
            Ask(force: true);
        }
        if (now < nextTick) return;
        nextTick = now + TickGap;
        // The state stays "brewing" until a new report comes, so this asks again on later ticks,
        // held back by the service's gap.
        if (IsABrewOverdue(now)) QelAlchNet.AskMe(force: false);
    }

    /// <summary>Whether a brew has had its time: only the server knows whether it has come out well.</summary>
    static bool IsABrewOverdue(double now)
    {
        foreach (var brew in QelAlchNet.Brews.Values)
            if (brew.state == QelAlchNet.StBrewing && now >= brew.endAt + TickGap) return true;
        return false;
    }

    static void Ask(bool force)
    {
        if (QelAlchNet.Ready) QelAlchNet.AskMe(force);
        else QelAlchNet.Hello(force);
    }

    /// <summary>The next realm may have other recipes and fees.</summary>
    void ForgetRealm()
    {
        // With no player remembered, the next scene end clears the player's state even for the
        // same character, as long as its id is not 0.
        lastOid = 0;
        QelAlchNet.ClearCatalog();
        // ClearCatalog raises no event, so the handler is called directly to empty the rows and
        // tell the window.
        OnCatalog();
    }

    void OnSceneEnd()
    {
        // Another character must not see the rank, brews and caps of the last one while the new
        // report is on its way.
        if (QelSafeClient.PlayerOid != lastOid)
        {
            QelAlchNet.ClearMe();
            OnMe();
        }
        lastOid = QelSafeClient.PlayerOid;
        // A further scene load within the delay moves the ask back instead of adding a second one.
        askAt = Diya.Clock.UnscaledTime + AskDelay;
    }

    void Raise() => Listeners.Tell("[QEL Alchemy] changed", Changed);
}
