using Brightfen.Selvane;
using Selvane;

namespace Tests.Appearance;

/// <summary>A stranger in the yard, and what can be seen of them.</summary>
sealed class Dressed(Visit visit, SelvaneObjectNode node)
{
    public const string Man = "Characters/Deva/Man/Traveller", Woman = "Characters/Deva/Woman/Traveller";

    public SelvaneObjectNode Node => node;
    public SceneObject Model => node.SceneObject!;
    public SelvaneMobAppearance Look => Model.Get<SelvaneMobAppearance>()!;
    public ModularCustomizationManager Body => Model.Get<ModularCustomizationManager>()!;

    /// <summary>The gear that is seen, each with the socket that holds it: "Sword in Main Hand".</summary>
    public string[] Gear => GearOf(Look);

    /// <summary>The armour, costume pieces and wigs that are seen.</summary>
    public string[] Apparel =>
        [.. from child in Model.Tree() where child.Active && child.Name.Split('_') is ["Apparel", _]
            orderby child.Name select child.Name.Split('_')[1]];

    public static string[] GearOf(SelvaneMobAppearance look) =>
    [
        .. from shown in look.activeEquipDisplays.Values.SelectMany(slot => slot)
           where shown.attachedObject is { Destroyed: false, Active: true }
           let seen = $"{shown.attachedObject!.Name.Replace("(Clone)", "")} in {shown.attachedObject.Parent!.Name}"
           orderby seen
           select seen,
    ];

    /// <summary>Plays a test with a stranger who has these properties.</summary>
    public static void Play((string, object?)[] properties, Func<Visit, Dressed, Task> body) => Visit.ToTheYard(async visit =>
    {
        var node = await visit.Meet(Man, new(0, 0, 3), 0, properties);
        // It draws and sheathes by where somebody stands, which is not what these tests are about.
        node.SceneObject!.Get("CombatVisualController")?.DestroyNow();
        await body(visit, new(visit, node));
    });

    /// <summary>Adds a display that the game does not have, under "Displays".</summary>
    public static void Invent(string name, Action<EquipmentDisplay> set) =>
        Resources.Add("Displays/" + name, new Template(name, root => root.Add(set)));

    public Task Change(params (string, object?)[] properties) => visit.Change(node, properties);
}
