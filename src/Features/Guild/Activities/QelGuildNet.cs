using Selvane;

namespace Qel;

/// <summary>
/// The guild's shared life as the server last told it: exams, weekly dungeon, shop and workshop. Each reply fills its record in place and is
/// announced by an event without arguments. Whoever changes something names the request by a fresh uuid: see <see cref="GuildRequest"/>.
/// </summary>
[Service]
public sealed partial class QelGuildNet : SoleService<QelGuildNet>
{
    public const string ObjectivesTold = "GUILD_OBJ_UPDATE", DungeonTold = "GUILD_DUNGEON_UPDATE", ShopTold = "GUILD_SHOP_UPDATE",
        CraftTold = "GUILD_CRAFT_UPDATE";
    public const string ContributionAnswered = "GUILD_OBJ_ACK", DungeonAnswered = "GUILD_DUNGEON_ACK", PurchaseAnswered = "GUILD_SHOP_ACK";

    /// <summary>The most tiers, objectives, offers or recipes that are read from one reply.</summary>
    public const int MAX_ROWS = 64;

    public QelObjectivesState Objectives { get; } = new();
    public QelDungeonState Dungeon { get; } = new();
    public QelShopState Shop { get; } = new();
    public QelCraftState Craft { get; } = new();

    /// <summary>It is there from the client's start: a member who is taken into a run has perhaps never opened a window of the guild.</summary>
    public static QelGuildNet Ensure() => Instance!;

    public void RequestObjectives() => Refresh("objectives");
    public void RequestDungeonStatus() => Refresh("dungeonStatus");
    public void RequestShop() => Refresh("shopInfo");
    public void RequestCraftInfo() => Refresh("craftInfo");

    protected override void Listen(Wiring wiring)
    {
        void Hear(string subtype, Action<ReplyReader> read, string news) => wiring.Reply(subtype, reply =>
        {
            read(reply);
            SelvaneEventSystem.DispatchEvent(news);
        });

        Hear("guildObjectivesV1", Objectives.Read, ObjectivesTold);
        Hear("guildObjContribAckV1", TakeContribution, ContributionAnswered);
        Hear("guildDungeonV1", Dungeon.Read, DungeonTold);
        Hear("guildDungeonAckV1", TakeDungeon, DungeonAnswered);
        Hear("guildShopV1", Shop.Read, ShopTold);
        Hear("guildShopAckV1", TakeAnswer, PurchaseAnswered);
        Hear("guildCraftV1", Craft.Read, CraftTold);
        wiring.StayEnded(Forget);
    }

    /// <summary>The next character may be in another guild, or in none.</summary>
    void Forget()
    {
        Objectives.Forget();
        Dungeon.Forget();
        Shop.Forget();
        Craft.Forget();
        pending.Clear();
        answers.Clear();
    }

    static void Refresh(string verb) => Send(verb, verb == "objectives" ? "v1" : "");

    static void Send(string verb, string data) =>
        SelvaneGuild.Instance?.SendGuildCommand(verb, OID.fromLong(QelSafeClient.PlayerOid), data);
}
