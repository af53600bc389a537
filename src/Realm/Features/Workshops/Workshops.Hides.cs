namespace Realm;

// Hides, which are cut off the slain once nothing else is left on them.
public sealed partial class Workshops
{
    const string Skinnable = "skinnableLevel";
    /// <summary>In metres.</summary>
    const float SkinningReach = 6;
    const float SkinningSeconds = 3;

    [On]
    static void LeaveHide(Fell fall)
    {
        if (fall.Thing is Creature beast && beast.Definition.Has("hide")) beast.Set(Skinnable, beast.Properties.Find<int>("level"));
    }

    /// <param name="number">Clients name a corpse by the lower half of its id, below zero.</param>
    void Skin(Player player, int number)
    {
        Creature? Find() => player.Instance.Things.OfType<Creature>()
            .FirstOrDefault(beast => unchecked(-(int)beast.Id) == number && beast.Properties.ContainsKey(Skinnable));

        if (IsAtWork(player)) return;
        if (Find() is not { } corpse) throw new Refusal("There is nothing to skin here.");
        if (corpse.Properties.Find<bool>("lootable")) throw new Refusal("Take what it carries first.");
        if ((Combat.IsDead(player) ? "ErrorDead" : !corpse.IsNear(player, SkinningReach + Leeway) ? "TooFarAway" : null) is { } code)
        {
            player.Report("error_event", code);
            return;
        }
        player.Tell("start_harvest_task", new() { ["length"] = SkinningSeconds });
        var endShow = Show(player, "Skin", SkinningSeconds, []);
        Begin(player, SkinningSeconds, () =>
        {
            // Somebody else was quicker, or it has gone the way of all corpses.
            if (Find() != corpse)
            {
                player.Tell("harvest_task_interrupted", []);
                player.Report("error_event", "ResourceHarvestFailed");
                return;
            }
            corpse.Instance!.Remove(corpse);
            Yield(player, number, corpse.Definition.Goods("hide").Select(hide => Ledger.Make(hide.Name, (int)hide.Count)));
        }, () =>
        {
            endShow();
            player.Tell("harvest_task_interrupted", []);
        });
    }
}
