/*
 * Has a companion found a guild whose name begins with a colour tag, and faults each label that
 * shows the tag's digits as letters. The name is met twice, first in an invitation to the player
 * and then as the name of the player's own guild, and the windows are gone through both times.
 * Guard supplies the visit, the walk through the windows and the list of faults.
 */
using Qel;
using Selvane;

namespace Tests.Guards;

/// <summary>A guild's name may begin with a colour. It is never read as letters, whoever names the guild.</summary>
public sealed class ColouredGuilds : Guard
{
    const string Code = "C0FFEE", Founder = "Kesava";

    /// <summary>Those of the realm itself have no colour, but for one.</summary>
    protected override Arrival Arrival => new() { Inhabited = true };

    protected override async Task Check()
    {
        Realm.Companion founder = null!;
        Visit.InRealm(world =>
        {
            founder = world.Companion(Founder);
            founder.StepTo(Visit.Guest.Place);
            world.Try(founder, "give Verida 5000");
            founder.Ask("guild.createGuild", new() { ["guildName"] = $"<#{Code}>Lamp Bearers" });
            founder.Ask("guild.guildCommand", new() { ["commandType"] = "setRecruiting", ["data"] = "1|Come in" });
        });
        // The realm has the companion at once, but it can be targeted only when the client has a
        // node for it.
        await Game.Until(() => ClientAPI.GetObjectNode(founder.Id) is not null);
        ClientAPI.SetTarget(founder.Id);
        await Visit.Try($"as {Founder} recruit");
        await Settle();
        await LookEverywhere(Look);

        var guilds = SelvaneGuild.Instance!;
        guilds.GuildInviteResponse(guilds.Invitation!.GuildId, accepted: true);
        // The second look proves something only once the client holds the raw name, code included.
        await Game.Until(() => guilds.GuildName?.Contains(Code, StringComparison.Ordinal) is true);
        await LookEverywhere(Look);
    }

    void Look()
    {
        foreach (var text in Texts.Where(static text => IsRead(text.ShownText))) Fault(text.Panel!.Name, $"shows \"{text.ShownText}\" in {text}: use GuildName.Bare");
        foreach (var label in CanvasTexts.Where(static label => IsRead(label.ShownText)))
            Fault(label.Object.Path, $"shows \"{label.ShownText}\": use GuildName.Bare");
    }

    /// <summary>
    /// Case is ignored, so that "&lt;#c0ffee&gt;Lamp Bearers" is caught as well.
    /// </summary>
    static bool IsRead(string text) => text.Contains(Code, StringComparison.OrdinalIgnoreCase);
}
