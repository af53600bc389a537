using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>
/// The tools of all pages of the officers' window: where they read, the sheet in which the player writes or chooses, the question, and the
/// line that says what became of a request.
/// </summary>
sealed class AshramDesk
{
    const string Silence = "No answer from the server - try again.";
    const float StatusMs = 8000;

    readonly GameWindow window;
    readonly Func<GuildSource> source;
    readonly Toast toast, status;
    readonly Element line;

    /// <param name="source">Asked each time: another can take its place.</param>
    /// <param name="toast">For what is on its way.</param>
    public AshramDesk(Wiring wiring, GameWindow window, Toast toast, Func<GuildSource> source)
    {
        this.window = window;
        this.toast = toast;
        this.source = source;
        line = window.Need("as_status");
        status = new(line, "as__statusline--on", StatusMs);
        Sheet = new(wiring, window.Need("as_sheet"), this);
    }

    public AshramSheet Sheet { get; }

    public GuildSource Src => source();

    public bool IsLeader => Src.MyRank == 0;

    public string HouseName => GuildName.Bare(Src.GuildName).Clipped();

    /// <summary>The Maharaja may do everything.</summary>
    public bool May(SelvaneGuildRankPermission permission) => IsLeader || Src.Can(permission);

    public void PaintSoon() => window.PaintSoon();

    /// <summary>News may move what the player is pressing, so it waits for the release.</summary>
    public void Refresh() => window.PaintWhenFree(window.PaintSoon);

    /// <summary>The line at the window's foot, which goes by itself. It may quote what others have written.</summary>
    public void Say(string text, bool isBad = false)
    {
        line.Classes.Set("as__statusline--bad", isBad);
        status.Show(RichText.Escape(text));
    }

    /// <summary>Clears the line for another page: an earlier request concerns only the one on which it was sent.</summary>
    public void TurnPage() => status.Hide();

    /// <summary>Something is on its way.</summary>
    public void SaySent(string text, string how)
    {
        toast.Show(RichText.Escape(text));
        Say(Joined(text, how));
    }

    /// <summary>How a request ended.</summary>
    /// <param name="good">Null for a refusal; empty when the page itself shows what has changed.</param>
    public void Tell(QelGuildAnswer? answer, string? good, Func<QelGuildAnswer, string> refusal)
    {
        if (good != "") Say(good ?? (answer is null ? Silence : refusal(answer)), isBad: good is null);
        Refresh();
    }

    public void Ask(string title, string text, string note, string go, Action yes, bool destructive = false)
    {
        var asked = Src.GuildName;
        new Question
        {
            Title = RichText.Escape(title), Message = RichText.Escape($"{text}\n\n{note}"), Verb = go, WayOut = "CANCEL",
            Danger = destructive, Still = () => Src.GuildName == asked, Yes = yes,
        }.Put(window);
    }
}
