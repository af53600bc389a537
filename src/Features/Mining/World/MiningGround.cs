using Selvane;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The mining map as the minimap sees it.</summary>
[StandsIn(Setups.Game)]
sealed class MiningGround : ListeningComponent, IMiningGround
{
    /// <summary>Null when the nodes have changed since it was asked for.</summary>
    Vein[]? live;

    bool IMiningGround.InMiningMap => InMiningMap;
    bool IMiningGround.InRuzize => InRuzize;
    float IMiningGround.Reach => Reach + Slack;
    public bool IsBusy => Current is not null || PendingStartNode != 0 || Travelling || QelMineWorld.AutoOn;
    public bool HasPickaxe => ActivePick() is not null;
    public float AutoFloorGap => QelMineWorld.AutoFloorGap;

    public IReadOnlyList<Vein> LiveVeins => live ??= [.. Nodes.Values.Where(static node => !node.IsShard && IsLive(node.id)).Select(VeinOf)];

    public bool InArea(Vein vein, Vector3 player) => QelMineNet.InArea(Nodes.GetValueOrDefault(vein.Id), ChamberAt(player));
    public bool IsCamp(Vector3 place) => Chambers.GetValueOrDefault(ChamberAt(place)) is { IsCamp: true };

    public bool Strike()
    {
        if (!InMiningMap) return false;
        if (IsAtOwnWork)
        {
            // Whoever is led to a body farther off loses the work.
            Inventory.Instance!.LootAround(QelSafeClient.Player!.Position, again: false);
            return true;
        }
        // Auto-mining waits for the player's own work.
        if (Current is not null || PendingStartNode != 0) return false;
        if (QelMineWorld.NearestNode != 0) QelMineWorld.PressMine();
        else if (IsAtStone) OpenResources("veins");
        else return false;
        return true;
    }

    /// <summary>The player works with his own hands, has just asked to, or waits for the veins to carry him.</summary>
    static bool IsAtOwnWork => Travelling || (Current is { } work ? !QelMineHud.Auto(work) : PendingStartNode != 0 && AutoNode == 0);

    /// <summary>Whoever has chosen one of the camp's people wants to talk.</summary>
    static bool IsAtStone => QelSafeClient.Player is { } player && MinePrompt.NearStone(player.Position) > 0
        && (QelSafeClient.Target is not { ObjectType: ObjectNodeType.Npc } chosen || chosen.CheckBooleanProperty("attackable"));

    public void OpenResources(string page) => Door<IResourcesDoor>.Window?.OpenOn(page);

    protected override void Listen(Wiring wiring)
    {
        WorldChanged += Forget;
        NodesChanged += Forget;
        wiring.AtEnd(() =>
        {
            WorldChanged -= Forget;
            NodesChanged -= Forget;
        });
    }

    void Forget() => live = null;
    void Forget(IReadOnlyList<int> changed) => Forget();

    static Vein VeinOf(NodeDef node)
    {
        var state = States[node.id];
        var kind = node.IsHerb ? VeinKind.Herb : node.IsTree ? VeinKind.Tree : VeinKind.Ore;
        return new(node.id, node.pos, kind, Enum.IsDefined((VeinVariant)state.var) ? (VeinVariant)state.var : VeinVariant.Normal)
        {
            Family = Named(state.fam), SecondFamily = Named(state.fam2), PlantName = NodeName(node, state),
            IconItem = NodeIcon(node, state), StandOff = QelMineWorld.StandOffOf(node),
        };
    }

    static VeinFamily? Named(string key) => FamilyOf(key) is { } family ? new(family.name, family.tint) : null;
}
