using Qel;
using static Selvane.SelvaneGuildRankPermission;

namespace Selvane;

/// <summary>The ranks of the player's guild with one of them chosen, and what the player's own rank may change.</summary>
public sealed class GuildOffice(GuildSource guild, int chosen)
{
    /// <param name="Switch">What the canvas calls the switch for it.</param>
    /// <param name="Toggle">What the documents call it.</param>
    /// <param name="Word">What the server calls it.</param>
    /// <param name="ShownFor">Any one of these switches it on.</param>
    public sealed record Right(string Switch, string Toggle, string Word, params SelvaneGuildRankPermission[] ShownFor);

    /// <summary>All rights of a rank. One that may lay claims or edit them may also use what stands there.</summary>
    public static IReadOnlyList<Right> Rights { get; } =
    [
        new("guildChatListen", "guild-chat-listen", "chat", chat), new("guildChatSpeak", "guild-chat-talk", "chat", chat),
        new("inviteMember", "guild-invite-member", "invite", invite), new("removeMember", "guild-remove-member", "kick", kick),
        new("promote", "guild-promote", "promote", promote), new("demote", "guild-degrade", "demote", demote),
        new("setMOTD", "set-motd", "setmotd", setmotd), new("editPublicNote", "guild-public-note", "editpublic", editPublic),
        new("claimAdd", "claim-add-objects", "claimAdd", claimAdd, claimEdit), new("claimEdit", "claim-edit-objects", "claimEdit", claimEdit),
        new("claimAction", "claim-interaction", "claimAction", claimAction, claimAdd, claimEdit),
        new("levelUp", "level-up", "levelUp", levelUp),
        new("warehouseAdd", "warehouse-add", "whAdd", whAdd), new("warehouseGet", "warehouse-get", "whGet", whGet),
    ];

    public IReadOnlyList<SelvaneGuildRank> Ranks => guild.Ranks;

    /// <summary>A rank that has gone gives way to the first.</summary>
    public int Chosen => chosen >= 0 && chosen < Ranks.Count ? chosen : 0;

    public bool IsMaster => guild.MyRank == 0;
    public bool MayLeave => !IsMaster;

    /// <summary>The master's own rights are fixed.</summary>
    public bool MayChangeRights => IsMaster && Chosen != 0;

    public bool MayWriteNotice => MayChangeRights || guild.Can(setmotd);
    public bool MayRename(int rank) => IsMaster && (rank > 0 || Ranks.Count == 1);
    public bool MayDelete(int rank) => IsMaster && rank == Ranks.Count - 1;

    public bool Has(Right right) => HasAny(right.ShownFor);

    /// <summary>Tells how its switch stands then: whoever may lay claims or edit them keeps the use of what stands there.</summary>
    public bool Grant(Right right, bool on)
    {
        on |= right.Word == "claimAction" && HasAny(claimAdd, claimEdit);
        if (Ranks.ElementAtOrDefault(Chosen) is { } rank) guild.Command("editRank", data: $"{rank.rankLevel};{right.Word};{(on ? 1 : 0)}");
        return on;
    }

    public void Add() => guild.Command("addRank", data: "NewRank");

    public void Delete(int level)
    {
        // In a list that stands at its end, the rank before it moves into its place.
        Router.CountOnce();
        guild.Command("delRank", data: $"{level}");
    }

    /// <summary>A name that is empty, or the rank's already, changes nothing.</summary>
    public void Rename(int level, string name)
    {
        name = name.Trim();
        if (name.Length > 0 && Ranks.FirstOrDefault(rank => rank.rankLevel == level) is { } rank && rank.rankName != name)
            guild.Command("editRank", data: $"{level};rename;{name}");
    }

    bool HasAny(params SelvaneGuildRankPermission[] permissions) =>
        Ranks.ElementAtOrDefault(Chosen)?.permissions.Exists(permissions.Contains) is true;
}
