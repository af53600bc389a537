namespace Realm;

/// <summary>
/// The chests, parcels and crafting stations that the maps list, and whatever else administrators have put something into. What holds
/// something is empty for a while after it was opened.
/// </summary>
[Feature]
public sealed class Fixtures(World world) : Feature(world)
{
    /// <summary>By these a client knows what is opened with a request, and what with a command.</summary>
    const string Usable = "Usable", ItemAvailable = "itemavailable";
    /// <summary>In metres: what clients keep to, and the step that the realm has not heard of yet.</summary>
    const float Reach = 6 + 3;
    const float SecondsToRefill = 120;

    sealed class Fixture(long id, Definition entry) : Thing(id, entry.Name, ThingKind.Prop, entry.Text("model"))
    {
        public Definition Entry => entry;
    }

    [On]
    static void Fill(Spawned spawned)
    {
        if (spawned.Creature is { Posting: { Holds: not null } posting } creature) creature.Set(posting.IsChest ? Usable : ItemAvailable, true);
    }

    [Request("sv.OBJECT_ACTIVATED")]
    void OpenChest(Player player, Properties request) => Empty(player, request.Need<long>("object"), Usable);

    [Command("/openMob")]
    void OpenParcel(Player player, Target target) => Empty(player, target.Id, ItemAvailable);

    void Empty(Player player, long id, string fullWhile)
    {
        if (player.Instance.Find(id) is not { } thing || !thing.Properties.Find<bool>(fullWhile)) throw new Refusal("There is nothing in it.");
        if (Combat.IsDead(player) || !thing.IsNear(player, Reach)) throw new Refusal("You cannot reach it.");
        var deal = Ledger.Deal();
        if (thing is Fixture fixture)
            foreach (var (name, count) in fixture.Entry.Goods("holds")) deal.Give(player, name, count);
        else if (thing is Creature { Posting.Holds: { } item })
            deal.Give(player, item, 1);
        if (!deal.CloseOrTell(player)) return;
        thing.Set(fullWhile, false);
        thing.After(SecondsToRefill, () => thing.Set(fullWhile, true));
    }

    protected override void Furnish(Instance instance)
    {
        foreach (var entry in instance.Map.Sheet.Parts("fixtures"))
        {
            var fixture = new Fixture(World.NextId(), entry) { Place = instance.Map.PlaceOf(entry), Turn = Turn.Facing(entry.Float("facing")) };
            fixture.Properties["displayName"] = fixture.Name;
            if (entry.Has("station")) fixture.Properties["craftingStation"] = entry.Text("station");
            else fixture.Properties[entry.Flag("parcel") ? ItemAvailable : Usable] = true;
            instance.Add(fixture);
        }
    }
}
