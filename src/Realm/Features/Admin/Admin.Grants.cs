/*
 * Carries out the commands by which game masters switch their mode or grant themselves items,
 * currency, skill ranks and experience. Defined resolves an id and NeedSome checks the amount
 * before anything is granted; either ends the command with a Refusal. Items and currencies share
 * one path through Give and a ledger deal, while ranks go to Skills and experience to Combat.
 */
namespace Realm;

// What game masters can give themselves.
public sealed partial class Admin
{
    /// <summary>The admin level that the commands of game masters need.</summary>
    public const int GameMaster = 3;

    /// <summary>
    /// Any number but 0 or 1 throws before Set runs, so the mode stays as it was.
    /// </summary>
    [Command("/gm", Admin = GameMaster)]
    static void SwitchMode(Player master, int on) =>
        master.Set("gm", on is 0 or 1 ? on == 1 : throw new Refusal("Write it like this: /gm 0|1"));

    [Command("/gi", Admin = GameMaster)]
    void GiveItem(Player master, int id, int count = 1) => Give(master, Defined("items", id, "item"), count);

    [Command("/getCurrency", Admin = GameMaster)]
    void GiveCurrency(Player master, int id, long amount) => Give(master, Defined("currencies", id, "currency"), amount);

    [Command("/getSkillCurrent", Admin = GameMaster)]
    void GiveRanks(Player master, int id, int ranks = 1)
    {
        var skill = Defined("skills", id, "skill");
        NeedSome(ranks);
        master.Inform($"Your rank in {skill.Name} is {World.Get<Skills>().Grant(master, skill, ranks)}.");
    }

    [Command("/getExp", Admin = GameMaster)]
    void GiveExperience(Player master, int amount)
    {
        NeedSome(amount);
        World.Get<Combat>().GiveExperience(master, amount);
    }

    void Give(Player master, Definition thing, long count)
    {
        NeedSome(count);
        // The master reads of success only once the deal has closed.
        if (Ledger.Deal().Give(master, thing.Name, count).CloseOrTell(master)) master.Inform($"You have {count} more {thing.Name}.");
    }

    Definition Defined(string kind, int id, string word) => World.Book.Find(kind, id) ?? throw new Refusal($"There is no {word} {id}.");

    static void NeedSome(long count)
    {
        if (count < 1) throw new Refusal("Ask for 1 or more.");
    }
}
