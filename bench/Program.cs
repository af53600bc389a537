// Measures frame times and allocations of heavy screens, and the protocol's throughput:
//   dotnet run -c Release --project bench [part of a measurement's name …]
if (args is [Bench.YardBench.FirstFrame])
{
    Bench.YardBench.ShowFirstFrame();
    return;
}
if (args is [Bench.DefinitionBench.Restart, var folder])
{
    Bench.DefinitionBench.MeasureRestart(folder);
    return;
}
if (args is [Bench.RealmBench.Start, var data])
{
    Bench.RealmBench.MeasureStart(data);
    return;
}
if (args is [Bench.LoginBench.Start, var playerData])
{
    Bench.LoginBench.MeasureStart(playerData);
    return;
}
(string Name, Action Run)[] all =
[
    ("canvas", Bench.CanvasBench.Run),
    ("documents", Bench.DocumentBench.Run), ("yard", Bench.YardBench.Run), ("land", Bench.LandBench.Run),
    ("crafting", Bench.CraftingBench.Run),
    ("dungeon", Bench.DungeonBench.Run),
    ("guards", Bench.GuardBench.Run),
    ("journey", Bench.JourneyBench.Run), ("windows", Bench.WindowBench.Run),
    ("world", Bench.WorldBench.Run), ("protocol", Bench.ProtocolBench.Run), ("datagrams", Bench.DatagramBench.Run),
    ("definitions", Bench.DefinitionBench.Run), ("bodies", Bench.BodyBench.Run),
    ("realm", Bench.RealmBench.Run), ("kit", Bench.KitBench.Run),
    ("login", Bench.LoginBench.Run), ("hall", Bench.HallBench.Run),
    ("light", Bench.LightBench.Run), ("menu", Bench.MenuBench.Run),
    ("hud", Bench.HudBench.Run), ("overlay", Bench.OverlayBench.Run),
    ("closed", Bench.ClosedWindowBench.Run), ("catalogue", Bench.CatalogueBench.Run),
    ("patronage", Bench.PatronageBench.Run),
    ("emblems", Bench.EmblemBench.Run),
    ("mobs", Bench.MobBench.Run), ("plates", Bench.PlateBench.Run), ("effects", Bench.StagedEffectBench.Run), ("casting", Bench.CastingBench.Run),
    ("skill tree", Bench.SkillTreeBench.Run),
    ("items", Bench.ItemBench.Run), ("satchel", Bench.SatchelBench.Run), ("services", Bench.ServiceBench.Run),
    ("signs", Bench.WorldEffectBench.Run),
    ("atlas", Bench.AtlasBench.Run), ("console", Bench.ConsoleBench.Run),
    ("almanac", Bench.AlmanacBench.Run), ("dailies", Bench.DailiesBench.Run),
    ("chat", Bench.ChatBench.Run), ("dialogue", Bench.DialogueBench.Run), ("inventory", Bench.InventoryBench.Run),
    ("social", Bench.SocialBench.Run), ("guild", Bench.GuildBench.Run),
    ("quests", Bench.QuestBench.Run), ("party", Bench.PartyBench.Run), ("trading", Bench.TradingBench.Run),
    ("store", Bench.StoreBench.Run),
    ("chakra", Bench.ChakraBench.Run), ("gear", Bench.GearBench.Run), ("mining", Bench.MiningBench.Run),
    ("resources", Bench.ResourcesBench.Run), ("urn", Bench.UrnBench.Run),
];
var chosen = Array.FindAll(all, bench => args.Length == 0 || args.Contains(bench.Name));
if (chosen is [var only])
{
    only.Run();
    return;
}
// A process has room for one client.
foreach (var (name, _) in chosen)
{
    using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, name);
    child.WaitForExit();
}
