/*
 * Looks up server event codes in the tables of ServerEventTexts and dispatches the resulting texts
 * to the chat, the error display and the announcements. OnStarted loads the tables and then
 * registers one handler for each of three extension messages. General events may yield several
 * texts and also drive the duel clock; error events pass through ProcessErrorEvent; failed
 * requirements skip the tables. Codes that begin with "Guild" have tables of their own, used when
 * the common ones have no entry.
 */
using System.Globalization;

namespace Selvane;

/// <summary>Turns what the server reports, from a won duel to a full bag, into the texts that the player reads.</summary>
[Service(ServiceStep.World)]
public class SelvaneEventMessageHandler : Component
{
    const string GeneralEvent = "general_event", ErrorEvent = "error_event", RequirementFailedEvent = "requirement_failed_event";

    ServerEventTexts texts = null!;

    public static SelvaneEventMessageHandler? Instance { get => field.Live(); private set; }

    protected override void OnStarted()
    {
        // A second component stops here, before it registers, so that no event is told twice.
        if (Instance is not null) return;
        Instance = this;
        // Without the file the tables are empty: lookups find nothing and codes end up in the log.
        texts = Resources.Load<ServerEventTexts>("texts/server-events") ?? new();
        NetworkAPI.RegisterExtensionMessageHandler(GeneralEvent, HandleGeneralEvent);
        NetworkAPI.RegisterExtensionMessageHandler(ErrorEvent, HandleErrorEvent);
        NetworkAPI.RegisterExtensionMessageHandler(RequirementFailedEvent, HandleRequirementFailedEvent);
    }

    protected override void OnDestroyed()
    {
        NetworkAPI.RemoveExtensionMessageHandler(GeneralEvent, HandleGeneralEvent);
        NetworkAPI.RemoveExtensionMessageHandler(ErrorEvent, HandleErrorEvent);
        NetworkAPI.RemoveExtensionMessageHandler(RequirementFailedEvent, HandleRequirementFailedEvent);
    }

    public virtual void HandleGeneralEvent(Dictionary<string, EncodedValue> properties)
    {
        var news = ServerEvent.From(properties);
        var line = Find(texts.chat, news.Code, news);
        var refusal = Find(texts.refusals, news.Code, news);
        if (line is not null) SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, line, "System", "");
        if (refusal is not null) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, refusal, "System", "");
        // Stops only the announcement; chat line and refusal have gone out already.
        if (!FollowDuel(news)) return;
        // What the chat or the error display has told is announced without a text.
        var announcement = Find(texts.announcements, news.Code, news) ?? (line ?? refusal) switch { null => GuildNews(news), _ => "" };
        // Null means that no table knew the code, while an empty text means that it was told
        // elsewhere. Listeners get the event in both cases.
        if (announcement is null) Log.Warning($"general_event {news.Code} is not found");
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, announcement ?? "");
    }

    /// <summary>Starts and stops the duel's clock; false when the event is about the duel's other side.</summary>
    static bool FollowDuel(ServerEvent news)
    {
        var me = ClientAPI.GetPlayerObject()?.Name;
        switch (news.Code)
        {
            case "DuelStart":
                SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, news.ValueOf("val"));
                return true;
            case "DuelVictory":
                // For the data "Ann,Bob" the winner is "Ann", so only her client goes on. Bob's
                // clock is left to the "DuelDefeat" event.
                if (news.ValueOf("winner") != me) return false;
                SelvaneEventSystem.DispatchEvent(EVENTS.TimerStop);
                return true;
            case "DuelDefeat":
                SelvaneEventSystem.DispatchEvent(EVENTS.TimerStop);
                // Here the whole data is compared, not a part before a comma. The clock has
                // stopped by now, whoever lost.
                return news.Data == me;
            default:
                return true;
        }
    }

    string? GuildNews(ServerEvent news)
    {
        // A guild code without an entry also gives null, so it raises no "GUILD_FX" and the caller
        // logs it.
        if (!IsGuild(news.Code) || QelGuildGeneralText(news.Code, news.Val, news.Data) is not { } text) return null;
        if (news.Code is "GuildObjTierComplete" or "GuildAchievementEarned" or "GuildDungeonCleared"
            or "GuildDungeonHardUnlocked" or "GuildRecipeUnlocked" or "GuildBankResized" or "GuildObjContribAccepted")
            SelvaneEventSystem.DispatchEvent("GUILD_FX", news.Code);
        return text;
    }

    public void HandleErrorEvent(Dictionary<string, EncodedValue> properties)
    {
        var (code, val, data, _) = ServerEvent.From(properties);
        ProcessErrorEvent(code, val, data);
    }

    /// <summary>Shows the player why something did not work.</summary>
    public virtual void ProcessErrorEvent(string code, int val, string data)
    {
        // Picks the wording: "EquipMissing" with "axe" becomes "EquipMissing/an", with "sword" it
        // stays. Only small vowels count. There is no way back to the plain code, so the table
        // needs an entry for each variant. The data of "SkillLevelTooLow" must be a whole number,
        // or Parse throws.
        var variant = code switch
        {
            "SkillLevelTooLow" when int.Parse(data, CultureInfo.InvariantCulture) == 0 => code + "/unlearned",
            "EquipMissing" when data is ['a' or 'e' or 'i' or 'o' or 'u', ..] => code + "/an",
            _ => code,
        };
        // The event is built anew without its name, so {name} in an error text comes out empty.
        // Guild codes always get a text, since QelGuildErrorText ends in a general one.
        var text = Find(texts.errors, variant, new(code, val, data)) ?? (IsGuild(code) ? QelGuildErrorText(code, val, data) : null);
        if (text is null) Log.Warning($"No translate to :{code}");
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, text ?? "");
    }

    public virtual string QelGuildErrorText(string code, int val, string data) =>
        Find(texts.guildErrors, code, new(code, val, data)) ?? texts.otherGuildError;

    /// <summary>
    /// "GuildDungeonCleared" with the value 1 is looked up as "GuildDungeonCleared/hard".
    /// </summary>
    public virtual string? QelGuildGeneralText(string code, int val, string data) =>
        Find(texts.guildNews, code == "GuildDungeonCleared" && val == 1 ? code + "/hard" : code, new(code, val, data));

    public virtual void HandleRequirementFailedEvent(Dictionary<string, EncodedValue> properties)
    {
        var (code, val, data, _) = ServerEvent.From(properties);
        Log.Warning(string.Create(CultureInfo.InvariantCulture, $"[QEL Requirement] {code} val={val} data={data} at {Clock.UnscaledTime:0.0}s"));
        // The listed codes share one translated sentence; for others the player sees the code
        // itself.
        var isKnown = code is "RequirementResultSkillTooLow" or "RequirementResultWrongRace" or "RequirementResultWrongClass"
            or "RequirementResultLevelTooLow" or "RequirementResultStatTooLow" or "RequirementResultGuildTooLow";
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, isKnown ? Translations.Say("You do not meet the requirements") : code);
    }

    static bool IsGuild(string code) => code.StartsWith("Guild", StringComparison.Ordinal);

    /// <summary>
    /// Null stands for a missing entry only. ValueOf throws on names that it does not know, so the
    /// tables may use no others.
    /// </summary>
    static string? Find(Dictionary<string, string> texts, string code, ServerEvent news) =>
        texts.TryGetValue(code, out var text) ? ServerEventTexts.Say(text, news.ValueOf) : null;
}
