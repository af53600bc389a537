using Realm;

namespace Qel;

public sealed partial record GameServers
{
    /// <summary>Comes to nothing while the settings name a master server.</summary>
    static Task<PracticeRealm?>? opening;

    /// <summary>The realm in this process, if there is one.</summary>
    public static PracticeRealm? OwnRealm { get; private set; }

    /// <summary>
    /// A player's realm opens beside the window and the first scene, so that the login hardly waits for it. It needs no more than the
    /// files.
    /// </summary>
    [OnLoad(StartStep.WorkAhead)]
    static void OpenAhead()
    {
        if (Clock.SteppedBy is null) BeginOpening();
    }

    /// <summary>Waits for the game's own realm. When it cannot open, neither can the game, which then ends with the realm's own line.</summary>
    static PracticeRealm AwaitOwnRealm()
    {
        try
        {
            return (opening ?? BeginOpening()).GetAwaiter().GetResult()!;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            throw StartFailure.Of("The practice realm cannot open.", fault);
        }
    }

    static Task<PracticeRealm?> BeginOpening()
    {
        TimeSource? time = null;
        if (Clock.SteppedBy is not null)
        {
            time = new SteppedTime(Clock.UtcNow);
            Scenes.Kept.Add("Realm", static realm => realm.Add<RealmPace>());
        }
        Engine.AtStop(CloseOwnRealm);
        return opening = Task.Run(() => IsServerNamed() ? null : Open(time));
    }

    /// <param name="time">Given to tests and the tour, which get the bare realm, on their own clock and with the same rolls each time.</param>
    static PracticeRealm Open(TimeSource? time)
    {
        var downloads = Path.Combine(Engine.Options.ContentFolder, "downloads");
        var packed = Files.DataPath("realm", "downloads", "");
        var options = new RealmOptions
        {
            DataFolder = Files.DataPath("realm", ""),
            ContentFolder = packed,
            AdminLevel = 5,
            Refused = static reason => Log.Error($"The realm refuses: {reason}"),
            Noted = static line => Log.Warning(line),
        };
        if (Engine.Options.DataIsThrownAway) options = options with { PasswordRounds = 1, DataIsThrownAway = true };
        options = time is not null ? options with { Time = time }
            : options with { Inhabited = true, Seed = Environment.TickCount, Worlds = WorldsToShow };
        var packing = Task.Run(() =>
        {
            if (Directory.Exists(downloads)) BundleMaker.Make(downloads, packed);
        });
        PracticeRealm realm;
        try
        {
            realm = new(options);
        }
        finally
        {
            // Nobody can ask for a download before this is done, and where no realm opens nothing shall go on writing.
            Task.WaitAny(packing);
            // The realm says what is wrong; a folder that neither can write to is told once.
            _ = packing.Exception;
        }
        if (packing.IsCompletedSuccessfully) return realm;
        realm.Dispose();
        throw packing.Exception!.InnerException!;
    }

    /// <summary>The worlds on offer: two with the framework's documents, where a player chooses one first.</summary>
    static string[] WorldsToShow => Setup.Current == Setups.Documents ? ["Vellumar", "Naga"] : ["Vellumar"];

    static void CloseOwnRealm()
    {
        // Also one that nobody has waited for.
        Task.WaitAny(opening!);
        if (opening!.Exception is null) opening.Result?.Dispose();
        opening = null;
        OwnRealm = null;
    }
}
