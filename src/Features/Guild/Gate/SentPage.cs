/*
 * Lists the player's petitions in the house list shared with the register, and lets a pending one
 * be withdrawn through the desk.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The player's own petitions to ashrams.</summary>
sealed class SentPage(HouseList houses, GuildDesk desk)
{
    GuildSource Src => desk.Src;

    public void Paint()
    {
        var mine = Src.MyApplications;
        // Petitions that are no longer pending stay listed, but without an action. The emblem
        // comes from the register's listings and is empty when the house is not among them.
        houses.Show(mine.Count == 0 ? "NO PETITIONS" : InWords.Counted(mine.Count, "PETITION"),
            "You have petitioned no ashram. The register is the page above.",
            mine.Select(petition => new HouseList.House("", GuildName.Bare(petition.guildName).ToUpperInvariant(),
                petition.created.Length > 0 ? $"Sent {petition.created}" : "Petition sent", "", "",
                petition.StatusText.ToUpperInvariant(), IsPending(petition), "WITHDRAW", IsPending(petition) ? () => Withdraw(petition) : null,
                Src.Listings.FirstOrDefault(guild => guild.guildId == petition.guildId)?.emblem ?? "", Src.PlayerFaction)));
    }

    void Withdraw(QelMyApplication petition)
    {
        // Settled once no pending petition has this id, whether it vanished or changed its status.
        Src.CancelApply(petition.id);
        desk.StartFlight("WITHDRAW", "Withdrawing the petition...",
            () => !Src.MyApplications.Any(one => one.id == petition.id && IsPending(one)), "The petition is withdrawn.");
    }
}
