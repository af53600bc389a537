using Qel;
using static System.FormattableString;

namespace Selvane;

public enum AdminChooseType { Currency, Item, Skill, Weather }

/// <summary>
/// The requests of both older panels for administrators, and the offers of their chooser. Every right is the server's; the levels here only spare it
/// the questions.
/// </summary>
public sealed class AdminPanelModel
{
    public const int PanelLevel = 3, ServerLevel = 5;
    const int UsualCountdown = 10;

    static readonly CatalogKind weather = new(
        "Weather Profile", "/setWeatherProfile", "", "", "", "WEATHER_PROFILE_UPDATE",
        static () =>
            SelvaneWeatherManager.Instance.Live()?.Profiles.Values.Select(static profile => new CatalogEntry(profile.id, profile.name, "")),
            static _ => null);

    /// <summary>In the order of <see cref="AdminChooseType"/>.</summary>
    static readonly (CatalogKind Kind, string Title)[] kinds =
    [
        (CatalogKind.Currencies, "Choose Currency"), (CatalogKind.Items, "Choose Item"), (CatalogKind.SkillList, "Choose Skill"),
        (weather, "Weather Profile"),
    ];

    /// <summary>-1 until one has been chosen.</summary>
    readonly int[] chosen = [-1, -1, -1, -1];
    AdminCatalog? catalog;

    public AdminChooseType chooseType { get; private set; }
    public IconChain[] Icons { get; } = IconChain.ForEachKind();

    public static int Level => QelWindowSystem.PlayerAdminLevel();
    public static bool MayOpen => Level >= PanelLevel;
    public static bool RunsTheServer => Level >= ServerLevel;

    public static List<QmAdminRestart> Presets => SelvaneSettings.Instance?.GetAdminRestarts() ?? [];
    public static List<QmAdminLocation> Places => SelvaneSettings.Instance?.GetAdminLocations()?.Loc ?? [];

    /// <summary>Null before there is a player.</summary>
    public static string? Position => QelSafeClient.Player?.Position is { } at ? Invariant($"{at.X:n2},{at.Y:n2},{at.Z:n2}") : null;

    public string Title => kinds[(int)chooseType].Title;
    /// <summary>Tells that icons of the kind on show have come.</summary>
    public string IconEvent => kinds[(int)chooseType].Kind.IconEvent;

    public static void ToggleGMMode() => Command(AdminReadouts.GmActive ? "/gm 0" : "/gm 1");
    public static void TeleportToPlayer(string name) => Command($"/gotoplayer {name}");
    public static void SummonPlayer(string name) => Command($"/summon {name}");
    public static void ChangeInstance(string name) => Command($"/ci {name}");
    /// <summary>Whether they are numbers is for the server to say.</summary>
    public static void GotoPosition(string x, string y, string z) => Command($"/gotopos {x} {y} {z}");

    public static void GoToInstanceLoc(int place)
    {
        if (Places.Count == 0) WarnOfNoPlaces();
        if (Places.ElementAtOrDefault(place)?.Loc is { } at) Command(Invariant($"/gotopos {at.X} {at.Y} {at.Z}"));
    }

    public static void WarnOfNoPlaces() => Log.Warning($"No Admin Settings for instace {AdminReadouts.Instance}");

    public static void GetExperience(string amount)
    {
        if (amount.AsInt() is { } number) Command(Invariant($"/getExp {number}"));
    }

    /// <summary>Sends for the currency, the item or the skill that was chosen.</summary>
    public void Get(AdminChooseType type, int count) => Command(Invariant($"{kinds[(int)type].Kind.Command} {chosen[(int)type]} {count}"));

    public void SetWeatherProfile() => Command(Invariant($"{weather.Command} {chosen[(int)AdminChooseType.Weather]}"));

    /// <param name="parts">From the year to the minute. Nothing is sent when one is no number.</param>
    public static void SetWorldTime(IEnumerable<string> parts)
    {
        int?[] numbers = [.. parts.Select(static text => text.AsInt())];
        if (numbers.All(static number => number is not null)) Command("/setWorldTime " + string.Join(' ', numbers));
    }

    public static int[] GetWorldTime() =>
        SelvaneWeatherManager.Instance.Live() is { } now ? [now.Year, now.Month, now.Day, now.Hour, now.Minute] : [];

    public static void AskForWeather() => Send("weather.GET_WEATHER_PROFILE");

    public static void SendShutdown(string message, string countdown, string schedule, bool restart)
    {
        if (!RunsTheServer || (countdown.Length == 0 ? UsualCountdown : countdown.AsInt()) is not { } time) return;
        Send("server.Shutdown", new() { ["message"] = message, ["time"] = time, ["schedule"] = schedule, ["restart"] = restart });
    }

    /// <summary>True when the order went out, and its end is to be watched.</summary>
    public static bool SendReload()
    {
        if (!RunsTheServer || !DefinitionReload.IsAllowed) return false;
        Send(DefinitionReload.Subtype);
        return true;
    }

    public static void ResetPvpRanking()
    {
        if (RunsTheServer) Send("sv.RESET_PVP_RANKING");
    }

    public void Open(AdminChooseType type)
    {
        chooseType = type;
        catalog = new(kinds[(int)type].Kind, sorted: false);
    }

    public List<CatalogEntry> Choices(string filter) => catalog?.Filter(filter) ?? [];

    /// <summary>The usual picture while the entry's own has not come. It is asked for once, and again after an answer that lacked it.</summary>
    public Picture? IconOf(CatalogEntry entry) => catalog?.IconFor(entry) ?? SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>Icons have come: what is missing may be asked for again.</summary>
    public void RefreshIcons() => catalog?.RefreshIcons();

    /// <returns>What its button says from now on.</returns>
    public string Choose(CatalogEntry entry)
    {
        chosen[(int)chooseType] = entry.Id;
        return chooseType == AdminChooseType.Weather ? entry.Name : entry.IdText;
    }

    static void Command(string text) => NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), text);

    static void Send(string subtype, Dictionary<string, EncodedValue>? values = null) => NetworkAPI.SendRequest(subtype, values);
}
