using Selvane;

namespace Qel;

/// <summary>Loads the icons of one kind: each answer of the server brings on the next batch, also while the console is closed.</summary>
public sealed class IconChain(
    string name, string allThere, string answered,
    Func<SelvanePrefabManager, (int Loaded, int Total)> count, Action<SelvanePrefabManager, int> load)
{
    public const int UsualBatch = 5;

    /// <summary>How many were there when the last batch was asked for; null while it rests.</summary>
    int? loadedBefore;
    int askedInFrame;

    /// <summary>One for items, skills and currencies each.</summary>
    public static IconChain[] ForEachKind() =>
    [
        new("items", "Every item icon is loaded.", EVENTS.ITEM_ICON_UPDATE,
            static cache => (cache.GetCountLoadedItemIcons(), cache.GetCountItems()), static (cache, batch) => cache.LoadItemIcons(batch)),
        new("skills", "Every skill icon is loaded.", EVENTS.SKILL_UPDATE,
            static cache => (cache.GetCountLoadedSkillIcons(), cache.GetCountSkills()), static (cache, batch) => cache.LoadSkillIcons(batch)),
        new("curr", "Every currency icon is loaded.", EVENTS.CURRENCY_ICON_UPDATE,
            static cache => (cache.GetCountLoadedCurrencyIcons(), cache.GetCountCurrencies()),
            static (cache, batch) => cache.LoadCurrencyIcons(batch)),
    ];

    /// <summary>The word for this kind in the names of elements.</summary>
    public string Name => name;
    public string AllThere => allThere;
    /// <summary>The event that comes with each answer.</summary>
    public string Answered => answered;
    public bool IsRunning => loadedBefore is not null;

    /// <summary>Null while the client has no definitions.</summary>
    public (int Loaded, int Total)? Count => SelvanePrefabManager.Instance is { } cache ? count(cache) : null;

    public void Start(int batch)
    {
        if (SelvanePrefabManager.Instance is not { } cache) return;
        loadedBefore = count(cache).Loaded;
        askedInFrame = Clock.Frame;
        load(cache, batch);
    }

    public void Stop() => loadedBefore = null;

    /// <summary>An answer that brought nothing new ends it too: the server lacks what is left.</summary>
    public void GoOn(int batch)
    {
        // What is told in the frame of asking answers somebody else's earlier request.
        if (!IsRunning || askedInFrame == Clock.Frame) return;
        if (Count is var (loaded, total) && loaded < total && loaded > loadedBefore) Start(batch);
        else Stop();
    }
}
