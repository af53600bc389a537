using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests;

/// <summary>
/// Somebody who presses again since nothing seems to happen. With <c>IMPATIENT</c> in the environment each click of a test is his, and the files
/// that begin like <c>IMPATIENT_LOG</c> tell, a line a click, what the first press did and what the further ones did. Tests may fail then.
/// </summary>
sealed class Impatience
{
    /// <summary>"thrice" and "quick" press again at once, the latter five times what costs something; "stalled" while no answer comes.</summary>
    static readonly string? kind = Environment.GetEnvironmentVariable("IMPATIENT");
    static readonly string file = $"{Environment.GetEnvironmentVariable("IMPATIENT_LOG") ?? "impatient"}.{Environment.ProcessId}";

    readonly Visit visit;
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
        Overhear();
        var name = NameOf(what);
        var before = Look();
        isStalled = kind == "stalled";
        await click();
        await visit.Game.Seconds(kind == "thrice" ? 0.22 - 2 / 30f : 0.1);
        var first = Look();
        var (price, requests) = (Lost(before, first), Requests());
        if (isStalled && price.Length > 0 && !await PressLater(what, click)) name += " (GONE)";
        if (!isStalled)
            for (var time = kind == "thrice" ? 3 : price.Length > 0 ? 5 : 1; time > 1; time--)
            {
                await click();
                await visit.Game.Seconds(kind == "thrice" ? 0.22 - 2 / 30f : 0.1);
            }
        isStalled = false;
        pressed.Add((what, click));
        await visit.Game.Frames(2);
        var end = IsInTheWorld ? Look() : first;
        Write($"{name}\t{requests}\t{price}\t{Requests()}\t{Lost(first, end)}\t{Changes(first, end)}");
    }

    /// <summary>Goes the same way once more, as far as it is still open.</summary>
    async Task<bool> PressLater(object what, Func<Task> click)
    {
        await visit.Game.Seconds(1.5);
        foreach (var (known, again) in pressed.TakeLast(4).ToArray())
        {
            if (IsShown(what) || !IsShown(known)) continue;
            await again();
            await visit.Game.Seconds(0.5);
        }
        if (!IsShown(what)) return false;
        await click();
        await visit.Game.Seconds(0.1);
        return true;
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

    sealed record State(Dictionary<string, long> Belongings, string[] Windows, Vector3 Place);

    State Look() => new(visit.Belongings(), [.. Scenes.FindComponents<IDoor>().Where(static door => door.IsOpen).Select(static door => door.GetType().Name)],
        visit.World.Player?.Position ?? default);

    static string Lost(State before, State after) => Visit.Lost(before.Belongings, after.Belongings);

    static string Changes(State before, State after) => string.Join(' ', before.Windows.Except(after.Windows).Select(static gone => $"-{gone}")
        .Concat(after.Windows.Except(before.Windows).Select(static come => $"+{come}"))
        .Concat(Vector3.Distance(before.Place, after.Place) > 0.3f ? ["walked"] : []));

    static bool IsShown(object what)
    {
        try
        {
            return what is Func<Element> find ? find().IsShown : what is Component { Object.Box.IsShown: true };
        }
        catch (Exception exception) when (exception is InvalidOperationException or NullReferenceException or ArgumentException)
        {
            // Its window has made everything anew.
            return false;
        }
    }

    static string NameOf(object what)
    {
        if (what is Component part) return $"{part.Object.Name} \"{part.Object.GetInChildren<CanvasLabel>()?.Text}\"";
        var element = ((Func<Element>)what)();
        return $"{element.Name} \"{(element as TextElement)?.Text ?? element.Find<Label>()?.Text}\"";
    }

    static void Write(string line) => File.AppendAllText(file, $"{Setup.Current}\t{Test}\t{line.ReplaceLineEndings(" ")}\n");

    /// <summary>The tour and the benches, which play as tests do, have none.</summary>
    static string? Test => Read(Read(Type.GetType("Xunit.TestContext, xunit.v3.core")?.GetProperty("Current")?.GetValue(null), "Test"), "TestDisplayName")?.ToString();

    static object? Read(object? owner, string property) => owner?.GetType().GetProperty(property)?.GetValue(owner);
}
