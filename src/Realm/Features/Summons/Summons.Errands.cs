namespace Realm;

// A beast that an ability "looses" on one foe. The client sends it, and only hides it afterwards: hidden, it must not fight on.
public sealed partial class Summons
{
    /// <summary>Any profile but that of the pets which take orders.</summary>
    const int OfAnEffect = 1;
    const float SecondsOfAnErrand = 30, SecondsAfterTheKill = 2;

    readonly Dictionary<Player, Pet> loosed = [];

    [Practice("loose")]
    void Loose(Player player, string creature = "Kudu")
    {
        var body = Spawn(player, creature, aside: Heel);
        if (loosed.Remove(player, out var former)) former.Body.Instance?.Remove(former.Body);
        body.Set(new() { ["attackable"] = false, ["pet"] = true, ["petOwner"] = new Oid(player.Id), ["petProfile"] = OfAnEffect });
        loosed[player] = new(body);
        body.After(SecondsOfAnErrand, () => EndErrand(player));
        List(player);
    }

    /// <summary>It takes one order in its life, before any other pet does. False when there is none that waits for it.</summary>
    bool SendLoosed(Player player, Target target)
    {
        if (loosed.GetValueOrDefault(player) is not { Foe: null, Stays: false } pet) return false;
        if (player.Instance.Find(target.Id) is { } foe && World.Get<Combat>().MayStrike(player, foe)) pet.Foe = foe;
        else EndErrand(player);
        return true;
    }

    [On]
    void RunErrands(Tick tick)
    {
        if (loosed.Count == 0) return;
        foreach (var (owner, pet) in loosed.ToArray())
        {
            if (pet.Body.Instance != owner.Instance || Combat.IsDead(owner)) EndErrand(owner);
            else if (pet.Foe is { } foe && World.Get<Combat>().MayStrike(owner, foe)) Hunt(owner, pet, foe);
            else if (pet.Foe is not null) Retire(owner, pet);
        }
    }

    void Retire(Player owner, Pet pet)
    {
        pet.Foe = null;
        pet.Stays = true;
        pet.Body.After(SecondsAfterTheKill, () => EndErrand(owner));
    }

    void EndErrand(Player player)
    {
        if (!loosed.Remove(player, out var pet)) return;
        pet.Body.Instance?.Remove(pet.Body);
        List(player);
    }
}
