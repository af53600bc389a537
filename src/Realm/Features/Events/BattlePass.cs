namespace Realm;

/// <summary>The pass of the season: points for missions raise it, and each level has a reward for all and one for those with a pass.</summary>
[Feature]
public sealed partial class BattlePass(World world) : Feature(world)
{
    const string Subtype = "sv.QEL_BATTLEPASS";

    [Request(Subtype, "verb", "status", Routine = true)]
    void Show(Player player) => player.Tell("qelBattlePass.state", new() { ["enabled"] = 0, ["known"] = 0 });
}
