/*
 * Pictures what the player sees while crafting, after sending a letter, and beside another
 * player's stall. Both stations bring Ana into the realm first, as the letter needs an addressee
 * and the stall an owner.
 */
using Selvane;

/// <summary>What a player sees of the services before their windows open.</summary>
static class OutcomeStations
{
    [Station]
    static async Task Something_is_crafted_and_a_letter_is_sent(Tour tour)
    {
        const int Amrita = 3;
        var visit = await tour.EnterWorld();
        visit.InRealm(world => world.Companion("Ana"));
        // The ingredients must have arrived before crafting starts.
        await visit.Receive("Lampwort", 3);
        Crafting.Instance!.CraftItemBook(Amrita, 1);
        await tour.Seconds(1);
        await tour.Save("outcomes/crafting");

        await tour.Seconds(1.5);
        // Started together with the letter, so that the notices of both can fall into one picture.
        Crafting.Instance.CraftItemBook(Amrita, 1);
        Mailing.Instance!.StartComposingMail("Ana");
        Mailing.Instance.SendMail();
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("outcomes/notices");
    }

    [Station]
    static async Task Ana_opens_a_stall(Tour tour)
    {
        var visit = await tour.EnterWorld();
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Try("as Ana stall");
        await tour.Seconds(2);
        await tour.Save("outcomes/stall");
    }
}
