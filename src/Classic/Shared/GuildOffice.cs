using Qel;
using static Selvane.SelvaneGuildRankPermission;

namespace Selvane;

/// <summary>The ranks of the player's guild with one of them chosen, and what the player's own rank may change.</summary>
public sealed class GuildOffice(GuildSource guild, int chosen)
{
    /// <param name="Switch">What the windows call the switch for it.</param>
    /// <param name="Word">What the server calls it.</param>
    /// <param name="ShownFor">Any one of these switches it on.</param>
    public sealed record Right(string Switch, string Word, params SelvaneGuildRankPermission[] ShownFor);

    /// <summary>Whoever may lay claims or edit them may also use what stands there.</summary>
    public static IReadOnlyList<Right> Rights { get; } =
    [
        new("guildChatListen", "chat", chat), new("guildChatSpeak", "chat", chat), new("inviteMember", "invite", invite),
        new("removeMember", "kick", kick), new("promote", "promote", promote), new("demote", "demote", demote),
        new("setMOTD", "setmotd", setmotd), new("editPublicNote", "editpublic", editPublic),
        new("claimAdd", "claimAdd", claimAdd, claimEdit), new("claimEdit", "claimEdit", claimEdit),
        new("claimAction", "claimAction", claimAdd, claimEdit),
        new("levelUp", "levelUp", levelUp), new("warehouseAdd", "whAdd", whAdd), new("warehouseGet", "whGet", whGet),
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

    public bool Has(Right right) => Ranks.ElementAtOrDefault(Chosen)?.permissions.Exists(right.ShownFor.Contains) is true;

    public void Grant(Right right, bool on)
    {
        // Whoever may lay claims or edit them keeps the use of what stands there.
        on |= right.Word == "claimAction" && Has(right);
        if (Ranks.ElementAtOrDefault(Chosen) is { } rank) guild.Command("editRank", data: $"{rank.rankLevel};{right.Word};{(on ? 1 : 0)}");
    }

    public void Add() => guild.Command("addRank", data: "NewRank");
    public void Delete(int level) => guild.Command("delRank", data: $"{level}");

    /// <summary>A name that is empty, or the rank's already, changes nothing.</summary>
    public void Rename(int level, string name)
    {
        name = name.Trim();
        if (name.Length > 0 && Ranks.FirstOrDefault(rank => rank.rankLevel == level) is { } rank && rank.rankName != name)
            guild.Command("editRank", data: $"{level};rename;{name}");
    }
}
