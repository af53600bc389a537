using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Work that takes its time: making things by a recipe, and harvesting nodes. A player stands still for it.</summary>
[Feature]
public sealed partial class Workshops(World world) : Feature(world)
{
    const int MostAtOnce = 1000;
    /// <summary>In metres: how far somebody may shuffle at work, and how far from the smithy its stations stand.</summary>
    const float Shuffle = 1, SmithyReach = 15;
    /// <summary>The one that clients name for the anvil.</summary>
    const string ForgeEffect = "Forge";

    /// <param name="TellBroken">Tells the player that it has come to nothing.</param>
    sealed record Work(Place Place, Alarm End, Action TellBroken);

    readonly ConditionalWeakTable<Player, Work> works = [];

    internal bool IsAtWork(Player player) => works.TryGetValue(player, out _);

    internal void Begin(Player player, double seconds, Action finish, Action tellBroken) =>
        works.Add(player, new(player.Place, player.After(seconds, () =>
    {
        works.Remove(player);
        finish();
    }), tellBroken));

    /// <summary>Lets everybody see somebody at work, and gives what ends that before its time.</summary>
    Action Show(Player player, string effect, double seconds, Properties order)
    {
        var number = World.NextId();
        player.Show(effect, number, new(order) { ["length"] = (float)seconds });
        return () => player.Show(effect, number, new() { ["cancel"] = true });
    }

    void Break(Player player)
    {
        if (!works.Remove(player, out var work)) return;
        work.End.Cancel();
        work.TellBroken();
    }

    [On]
    void WalkOff(Moved move)
    {
        if (works.TryGetValue(move.Player, out var work) && Combat.Apart(work.Place, move.Player.Place) > Shuffle) Break(move.Player);
    }

    [On] void Fall(Died deed) => Break(deed.Player);
    [On] void Travel(Entered entry) => Break(entry.Player);

    /// <summary>The grid is a recipe's when it holds enough of all that goes in, in whichever cells, and nothing else.</summary>
    [Request("crafting.GRID_UPDATED")]
    void Recognise(Player player, Properties request)
    {
        var cells = request.Need<List<object?>>("componentIDs").Zip(request.Need<List<object?>>("componentCounts"));
        var laid = cells.Where(cell => cell is (> 0, > 0)).ToLookup(cell => (int)cell.First!, cell => (long)(int)cell.Second!);
        var recipe = RecipesOf(player).FirstOrDefault(recipe =>
            recipe.Amounts("from", "items") is var needs && needs.Length == laid.Count && needs.All(need => laid[need.Id].Sum() >= need.Count)
            && SuitsStation(recipe, request));
        var results = recipe?.Amounts("makes", "items") ?? [];
        var answer = new Properties
        {
            ["recipeID"] = recipe?.Id ?? -1, ["recipeName"] = recipe?.Name ?? "", ["recipeItem"] = -1, ["numResults"] = results.Length,
        };
        foreach (var (n, result) in results.Index()) (answer[$"resultItem{n}"], answer[$"resultItemCount{n}"]) = result;
        player.Tell("CraftingGridMsg", answer);
    }

    static bool SuitsStation(Definition recipe, Properties request) =>
        !GuildWorkshop.IsKeptByGuilds(recipe) && recipe.Text("at", "none") switch
        {
            "none" => true,
            "Any" => request.Find<string>("stationType") is { Length: > 0 } and not "None",
            var station => station == request.Find<string>("stationType"),
        };

    /// <summary>Begins the work. Its materials stay in the bags until it is done.</summary>
    [Request("crafting.CRAFT_ITEM")]
    void Craft(Player player, Properties request)
    {
        var recipe = World.Book.Find("recipes", request.Need<int>("RecipeId"));
        var count = request.Find<int?>("count") ?? 1;
        if ((recipe is null ? "That makes nothing." : Objection(player, recipe, count, request)) is { } why)
        {
            Fail(player, why, count);
            return;
        }
        CraftNext(player, recipe!, count, isSeen: request.Find<string>("coordEffect") == ForgeEffect);
    }

    /// <summary>A batch is made one by one, and each is told of by itself.</summary>
    void CraftNext(Player player, Definition recipe, int left, bool isSeen)
    {
        var seconds = recipe.Int("seconds");
        Tell(player, "CraftingStarted", new() { ["creationTime"] = seconds });
        var endShow = isSeen ? Show(player, ForgeEffect, seconds, []) : null;
        Begin(player, seconds, () =>
        {
            if (Finish(player, recipe, left) && left > 1) CraftNext(player, recipe, left - 1, isSeen);
        }, () =>
        {
            endShow?.Invoke();
            Tell(player, "CraftingInterrupted", []);
        });
    }

    string? Objection(Player player, Definition recipe, int count, Properties request)
    {
        if (Combat.IsDead(player) || IsAtWork(player)) return "You cannot do that now.";
        if (count is < 1 or > MostAtOnce) return $"Make 1 to {MostAtOnce} at a time.";
        if (!Knows(player, recipe)) return "You have not learnt that yet.";
        var isInSmithy = player.Instance.Map.Places.TryGetValue("Smithy", out var smithy) && Combat.Apart(smithy, player.Place) <= SmithyReach;
        if (!SuitsStation(recipe, request) || recipe.Has("at") && !isInSmithy)
            return recipe.Text("at") == "Any" ? "That is made at a station." : $"That is made at the {recipe.Text("at")}.";
        var skill = World.Book.Find("skills", recipe.Text("skill"));
        var level = recipe.Int("skill level");
        if (skill is not null && World.Get<Skills>().CraftLevelOf(player, skill) < level) return $"That takes {skill.Name} {level}.";
        return recipe.Goods("from").FirstOrDefault(need => Ledger.Count(player, need.Name) < need.Count * count).Name is { } lacking
            ? $"You have too little {lacking}."
            : null;
    }

    /// <summary>False when the batch cannot go on. A lost roll makes nothing, and uses up what went in. A rare one makes something better.</summary>
    bool Finish(Player player, Definition recipe, int left)
    {
        var wins = !recipe.Has("chance") || World.Dice.Wins(player, recipe.Int("chance") / 100.0);
        var outcome = recipe.Has("seldom") && World.Dice.Wins(player, 0.1) ? "seldom" : "makes";
        var goods = wins ? recipe.Goods(outcome) : [];
        var deal = Ledger.Deal();
        foreach (var (name, count) in recipe.Goods("from")) deal.Take(player, name, count);
        foreach (var (name, count) in goods) deal.Give(player, name, count);
        if (!deal.Close())
        {
            Fail(player, deal.Hindrance == Hindrance.NoRoom ? "Your Inventory is full" : "Something that goes into it is gone.", left);
            return false;
        }
        var made = wins ? recipe.Amounts(outcome, "items") : [];
        var news = new Properties { ["num"] = made.Length };
        foreach (var (n, thing) in made.Index()) (news[$"item{n}Id"], news[$"item{n}Count"]) = thing;
        Tell(player, "CraftingCompleted", news);
        if (World.Book.Find("skills", recipe.Text("skill")) is { } skill) World.Get<Skills>().Practise(player, skill);
        foreach (var (name, count) in goods) World.Raise(new Crafted(player, name, count));
        return true;
    }

    /// <summary>A client counts a failure as one craft and waits for the others, so a batch is called off first.</summary>
    void Fail(Player player, string why, int left)
    {
        if (left > 1 && !IsAtWork(player)) Tell(player, "CraftingInterrupted", []);
        Tell(player, "CraftingFailed", new() { ["ErrorMsg"] = why });
    }

    static void Tell(Player player, string kind, Properties values) => player.Tell("CraftingMsg", new(values) { ["PluginMessageType"] = kind });
}
