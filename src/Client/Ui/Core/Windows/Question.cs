namespace Qel;

/// <summary>
/// A yes or no that is asked of the player. Let <see cref="Yes"/> capture what the message names, so that it cannot act on anything else,
/// and say in <see cref="Still"/> what must hold meanwhile. A question that is withdrawn, or whose owner or stay ends, goes without an answer.
/// </summary>
public sealed class Question
{
    static readonly List<Question> pending = [];

    Component? owner;
    IQuestionBox? box;

    /// <summary>Read as markup: what others have written goes through <see cref="RichText.Escape"/>.</summary>
    public required string Message { get; init; }
    public required Action Yes { get; init; }
    /// <summary>The player said no, or let the time run out.</summary>
    public Action? No { get; init; }
    /// <summary>Asked each frame and once more at a yes; when it fails the question is withdrawn.</summary>
    public Func<bool>? Still { get; init; }

    public string Title { get; init; } = "CONFIRM";
    /// <summary>The caption of the yes.</summary>
    public string Verb { get; init; } = "ACCEPT";
    /// <summary>The caption of the no.</summary>
    public string WayOut { get; init; } = "DECLINE";
    /// <summary>A field in which the player writes something along with the yes. Only a <see cref="QuestionCard"/> has one.</summary>
    public QuestionEntry? Entry { get; init; }
    /// <summary>The yes cannot be undone.</summary>
    public bool Danger { get; init; }
    /// <summary>Above 0, how long it is shown before it counts as a no.</summary>
    public float Seconds { get; init; }

    public bool IsPending => box is not null;

    /// <summary>Something that the player pressed in a window leads to it.</summary>
    public bool IsOfWindow => owner is GameWindow;

    /// <summary>Asks with the usual captions.</summary>
    public static Question Put(Component? owner, string message, Action yes, Func<bool>? still = null, Action? no = null) =>
        new Question { Message = message, Yes = yes, Still = still, No = no }.Put(owner);

    /// <summary>
    /// Asks in the owner's own card, if it is a window that has one, else in the set-up's box. Where nothing can show it, the answer is no.
    /// </summary>
    public Question Put(Component? owner)
    {
        if (IsPending) return this;
        this.owner = owner;
        box = owner is GameWindow window ? window.QuestionBox : Door<IQuestionBox>.Window;
        if (box is null)
        {
            Log.Warning($"Nothing can show the question \"{Message}\".");
            No?.Invoke();
            return this;
        }
        pending.Add(this);
        box.Show(this);
        return this;
    }

    /// <summary>For the box that shows it. Only the first answer counts.</summary>
    public void Answer(bool yes)
    {
        if (!IsPending) return;
        var holds = Holds;
        Withdraw();
        if (holds) (yes ? Yes : No)?.Invoke();
    }

    /// <summary>Takes this question back, and no other.</summary>
    public void Withdraw()
    {
        if (box is not { } shownIn) return;
        box = null;
        pending.Remove(this);
        if (shownIn is not Component { Destroyed: true }) shownIn.Remove(this);
    }

    bool Holds => owner is not { Destroyed: true } && box is not Component { Destroyed: true } && Still?.Invoke() is not false;

    /// <summary>
    /// Takes back the questions of one owner, or everybody's. The last goes first, so that none that waits is shown in passing.
    /// </summary>
    public static void WithdrawAll(Component? owner = null)
    {
        foreach (var question in Enumerable.Reverse(pending.ToArray()))
            if (owner is null || question.owner == owner) question.Withdraw();
    }

    internal static void DropLapsed()
    {
        for (var i = pending.Count - 1; i >= 0; i--)
            if (i < pending.Count && !pending[i].Holds) pending[i].Withdraw();
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => pending.Clear();
}
