namespace Realm;

public sealed partial class World
{
    /// <summary>
    /// In milliseconds of real time, however fast the realm's own passes: for what changes by itself, and between two saves at the least.
    /// </summary>
    const int SaveEvery = 2000, SaveGap = 20;

    /// <summary>
    /// In the long run saving takes a fifth of the time at most, however much there is to write down. So many milliseconds may be used up in
    /// advance: what somebody buys, one thing after another, is saved at once.
    /// </summary>
    const int LongRun = 5, InAdvance = 500;

    /// <summary>The reason names files of whoever keeps the realm, who reads it in the log.</summary>
    const string NothingIsSaved = "NOTHING IS BEING SAVED: what happens from now on is lost when the realm ends. Its disk may be full.";

    /// <summary>Far more ids than are given out between two saves. A realm that was killed goes on behind them.</summary>
    const int IdsAhead = 10_000;

    readonly SaveFile file;
    readonly SavedRealm saved;
    bool isInTrouble;
    long lastRound, earliest, usedUpTo, soon = long.MaxValue;

    long NextSave => Options.DataIsThrownAway ? long.MaxValue : Math.Min(lastRound + SaveEvery, soon);

    /// <summary>A feature's record of the whole world. Change it; it is saved within seconds.</summary>
    public T State<T>() where T : class, new() => saved.Sections.Get<T>();

    /// <summary>For accounts, characters, things, items, letters and quests in hand. None is ever given twice.</summary>
    public long NextId() => saved.NextId++;

    /// <summary>
    /// Saves as soon as what is being done is done, never in the middle of it: whoever is killed then has what he has just been told.
    /// </summary>
    internal void SaveSoon()
    {
        if (Options.DataIsThrownAway) return;
        soon = Math.Min(soon, earliest);
        wake.Set();
    }

    /// <summary>Saves what has just been done, before anybody is told of it. False when the disk refuses.</summary>
    internal bool SaveFirst()
    {
        if (Options.DataIsThrownAway) return true;
        Save();
        return !file.HasFailed;
    }

    /// <summary>Said in the hall, in one line, as long as it is so.</summary>
    public string? Trouble => isInTrouble ? "NOTHING IS BEING SAVED. The realm's disk may be full." : null;

    internal string RealmId => saved.Id;

    /// <summary>Where the last state is kept, when this start could make no sense of it and began anew.</summary>
    public string? LostState { get; private set; }

    void NoteLostState(string aside, string fault)
    {
        LostState = aside;
        Options.Noted($"The saved realm makes no sense, so a new one has begun. The old one is kept as \"{aside}\". ({fault})");
    }

    /// <summary>Comes from any thread, once for each change.</summary>
    void NoteTrouble(string? fault)
    {
        Options.Noted(fault is null ? "The realm is saved again." : $"The realm cannot be saved: {fault}");
        Post(() =>
        {
            isInTrouble = fault is not null;
            foreach (var player in players) TellOfTrouble(player);
        });
    }

    void TellOfTrouble(Player player)
    {
        player.Inform(isInTrouble ? NothingIsSaved : "The realm is being saved again. Nothing is lost.");
        // A window may lie over the chat, and nobody should go on for hours without knowing.
        if (isInTrouble) new Denial(NothingIsSaved).TellTo(player);
    }

    void SaveWhenDue()
    {
        if (Environment.TickCount64 >= NextSave) Guard(Save);
    }

    void Save()
    {
        var start = Environment.TickCount64;
        soon = long.MaxValue;
        // Between two rounds a step is no news for the disk, and neither is a single id.
        if (start >= lastRound + SaveEvery)
        {
            lastRound = start;
            NoteWhereabouts();
        }
        file.Write(saved with { NextId = (saved.NextId / IdsAhead + 2) * IdsAhead });
        usedUpTo = Math.Max(usedUpTo, start) + LongRun * (Environment.TickCount64 - start);
        earliest = Math.Max(start + SaveGap, usedUpTo - InAdvance);
    }

    void SaveAtEnd()
    {
        NoteWhereabouts();
        file.Write(saved);
    }

    void NoteWhereabouts()
    {
        foreach (var player in players) player.NoteWhereabouts();
    }
}
