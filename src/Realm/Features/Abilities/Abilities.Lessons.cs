namespace Realm;

// Some abilities belong to no skill and are learnt from a scroll, which is used up.
public sealed partial class Abilities
{
    [Saved("lessons")]
    sealed record Lessons
    {
        public HashSet<int> Learnt { get; init; } = [];
    }

    [Use("Lesson")]
    void Learn(Player player, Item scroll)
    {
        var ability = Named(Ledger.DefinitionOf(scroll).Text("instils"));
        if (KnownTo(player).Contains(ability.Id)) throw new Refusal("You know that already.");
        if (!Ledger.Deal().Take(player, scroll.Id, 1).CloseOrTell(player)) return;
        player.State<Lessons>().Learnt.Add(ability.Id);
        Teach(player);
    }
}
