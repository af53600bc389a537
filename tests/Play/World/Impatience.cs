using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests;

/// <summary>
/// Somebody who presses again since nothing seems to happen. With <c>IMPATIENT</c> in the environment each click of a test is his, and the files
/// that begin like <c>IMPATIENT_LOG</c> get a line for it, with tabs between: the set of windows, the test, what was clicked, which
/// <see cref="PaidRequests"/> it sent, what it cost, <b>what the further presses cost</b>, which windows they opened (+) and closed (-), what can be
/// read since, and the requests of the first and of the further presses. Tests may fail then.
/// </summary>
sealed class Impatience
{
    /// <summary>
    /// "thrice": three clicks in half a second. "quick": what costs something is pressed five times. "stalled": whoever has paid hears nothing for
    /// five seconds, and goes the same way again before they are over.
    /// </summary>
    static readonly string? kind = Environment.GetEnvironmentVariable("IMPATIENT");
    static readonly string file = $"{Environment.GetEnvironmentVariable("IMPATIENT_LOG") ?? "impatient"}.{Environment.ProcessId}";
    /// <summary>Between two presses, in seconds; each takes two frames itself.</summary>
    static readonly float pause = kind == "thrice" ? 0.22f - 2 / 30f : 0.1f;

    readonly Visit visit;
    /// <summary>What cost nothing, and may lead on to what does.</summary>
    readonly List<(object What, Func<Task> Click)> pressed = [];
    readonly ConcurrentQueue<string> asked = [];
    Realm.Player? overheard;
    bool isStalled;

    Impatience(Visit visit)
    {
        this.visit = visit;
        foreach (var type in Enum.GetValues<WorldMessageType>())
            MessageDispatcher.Instance.RegisterPreHandler(type, message => message.DelayHandling = isStalled);
    }

    public static void Begin(Visit visit) => visit.Game.Presses = kind is null ? null : new Impatience(visit).Press;

    bool IsInTheWorld => GameServers.OwnRealm is not null
        && visit.Me is { SelvaneState: GameState.World, WorldManager: { SceneInLoading: false, Player: not null } };

    async Task Press(object what, Func<Task> click)
    {
        if (!IsInTheWorld)
        {
            await click();
            return;
        }
        await HearTheFirstHeartbeat();
        Overhear();
        var (name, began, before) = (NameOf(what), Clock.Time, Look());
        isStalled = kind == "stalled";
        await click();
        await visit.Game.Seconds(pause);
        var (first, requests, paid) = (Look(), Requests(), string.Join(", ", PaidRequests.SentSince(began)));
        var price = Lost(before, first);
        var costs = price.Length > 0 || paid.Length > 0;
        if (isStalled && costs) await GoTheSameWay(what, click);
        if (!isStalled)
            for (var time = kind == "thrice" ? 3 : costs ? 5 : 1; time > 1; time--)
            {
                await click();
                await visit.Game.Seconds(pause);
            }
        var last = IsInTheWorld ? Look() : first;
        isStalled = false;
        if (!costs) pressed.Add((what, click));
        await visit.Game.Frames(2);
        var further = Lost(first, IsInTheWorld ? Look() : last);
        var news = costs ? string.Join(" | ", last.Texts.Except(first.Texts)) : "";
        Write(name, paid, price, further, Changes(first, last), news, requests, Requests());
    }

    /// <summary>Before it the client can't tell a stall from a server that never answers.</summary>
    async Task HearTheFirstHeartbeat()
    {
        if (NetworkAPI.MayBeUnderWay(Clock.Time)) return;
        NetworkAPI.AskTheLine();
        await visit.Game.Seconds(0.1);
    }

    /// <summary>As far as it is still open, over the buttons that led here.</summary>
    async Task GoTheSameWay(object what, Func<Task> click)
    {
        await visit.Game.Seconds(4);
        foreach (var (known, again) in pressed.TakeLast(4).ToArray())
        {
            if (IsShown(what) || !IsShown(known)) continue;
            await again();
            await visit.Game.Seconds(0.3);
        }
        if (IsShown(what)) await click();
        await visit.Game.Seconds(0.1);
    }

    void Overhear()
    {
        var guest = visit.Guest;
        if (overheard != guest) guest.Asks += asked.Enqueue;
        overheard = guest;
        asked.Clear();
    }

    string Requests()
    {
        var all = string.Join(' ', asked.Where(static request => !request.Contains("heartbeat", StringComparison.OrdinalIgnoreCase)));
        asked.Clear();
        return all;
    }

    sealed record State(Dictionary<string, long> Belongings, string[] Windows, string[] Texts, Vector3 Place);

    State Look() => new(visit.Belongings(), [.. OpenWindows()], [.. TextsInDocuments(), .. TextsOnTheCanvas()],
        visit.World.Player?.Position ?? default);

    static IEnumerable<string> OpenWindows() =>
        Scenes.FindComponents<IDoor>().Where(static door => door.IsOpen).Select(static door => door.GetType().Name);

    static IEnumerable<string> TextsInDocuments() =>
        from panel in Panel.TopDown from text in panel.Root.FindAll<TextElement>() where text.IsShown select text.Text;

    static IEnumerable<string> TextsOnTheCanvas() =>
        Scenes.FindComponents<CanvasLabel>().Where(static label => label.Object.Box is { IsShown: true }).Select(static label => $"{label.Text}");

    static string Lost(State before, State after) => Visit.Lost(before.Belongings, after.Belongings);

    static string Changes(State before, State after) => string.Join(' ', before.Windows.Except(after.Windows).Select(static gone => $"-{gone}")
        .Concat(after.Windows.Except(before.Windows).Select(static come => $"+{come}"))
        .Concat(Vector3.Distance(before.Place, after.Place) > 0.3f ? ["walked"] : []));

    static bool IsShown(object what)
    {
        try
        {
            return what switch
            {
                Func<Element> find => find().IsShown,
                Component button => button.Object.Box is { IsShown: true },
                _ => true,
            };
        }
        catch (Exception exception) when (exception is InvalidOperationException or NullReferenceException or ArgumentException)
        {
            // Its window has made everything anew.
            return false;
        }
    }

    static string NameOf(object what)
    {
        if (what is string deed) return deed;
        if (what is Component part) return $"{part.Object.Name} \"{part.Object.GetInChildren<CanvasLabel>()?.Text}\"";
        var element = ((Func<Element>)what)();
        return $"{element.Name} \"{(element as TextElement)?.Text ?? element.Find<Label>()?.Text}\"";
    }

    static void Write(params string[] columns) =>
        File.AppendAllText(file, $"{Setup.Current}\t{Test}\t{string.Join('\t', columns).ReplaceLineEndings(" ")}\n");

    /// <summary>The tour and the benches, which play as tests do, have none.</summary>
    static string? Test =>
        Read(Read(Type.GetType("Xunit.TestContext, xunit.v3.core")?.GetProperty("Current")?.GetValue(null), "Test"), "TestDisplayName")?.ToString();

    static object? Read(object? owner, string property) => owner?.GetType().GetProperty(property)?.GetValue(owner);
}
