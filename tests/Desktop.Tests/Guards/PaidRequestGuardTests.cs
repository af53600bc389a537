using System.Reflection;
using System.Runtime.CompilerServices;
using Realm;
using Selvane;

namespace Tests.Guards;

/// <summary>Reads the realm's compiled code for whatever takes something from a player, and holds that against what the client pays only once.</summary>
public class PaidRequestGuardTests
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    const string Worn = "is put on or taken off", Moved = "only changes its place", Drunk = "is drunk, shot or cast", Once = "cannot take twice",
        Bargain = "is a trade's offer or its end", Told = "only says what it would cost";

    /// <summary>What takes something, and is sent as often as the player likes.</summary>
    static readonly Dictionary<string, string> free = new()
    {
        ["use Weapon"] = Worn, ["use Armor"] = Worn, ["use Tool"] = Worn, ["use Pet Gear"] = Worn,
        ["sv.EQUIP_ITEM_IN_SLOT"] = Worn, ["sv.EQUIP_ITEM_IN_PET_SLOT"] = Worn,
        ["inventory.MOVE_ITEM"] = Moved, ["/removeBag"] = Moved, ["sv.STOP_SHOP"] = Moved, ["inventory.RETURN_MAIL"] = Moved,
        ["use Potion"] = Drunk, ["use Orb"] = Drunk, ["use Timed Orb"] = Drunk,
        ["sv.TRADE_OFFER_REQ"] = Bargain,
        ["inventory.ENCHANTING_DETAIL"] = Told,
        // Somebody who knows it, lives, has a stall, has handed it in, or no longer has that very stack. What is whole costs no repair.
        ["sv.REPAIR_ITEMS"] = Once,
        ["use Lesson"] = Once, ["use Recipe"] = Once, ["use Rising"] = Once, ["sv.START_SHOP"] = Once,
        ["/completeQuest"] = Once, ["qel.TURNIN_QUEST"] = Once, ["/deleteItemStack"] = Once, ["inventory.DROP_ITEM_GROUND"] = Once,
        // A letter that is paid has no price any more, a run ends once, and a reply turns the page on which it stood.
        ["inventory.MAIL_TAKE_ITEM"] = Once, ["sv.QEL_DUNGEON leave"] = Once, ["sv.leaveInstance"] = Once, ["/dialogueOption"] = Once,
        ["/deleteItem"] = "is sent by no window", ["/skillDecrease"] = "gives back",
    };

    [Fact]
    public void What_takes_something_from_the_player_is_paid_once()
    {
        var takers = Takers().ToDictionary(static taker => taker.Name, static taker => PaidRequests.IsPaid(taker.Kind));
        Assert.True(takers.Count > 70, $"only {takers.Count} were found");
        Assert.Empty(takers.Where(static taker => !taker.Value && !free.ContainsKey(taker.Key)).Select(static taker =>
            $"{taker.Key} takes something: name it in {nameof(PaidRequests)}, or here with the reason why it needs that not"));
        Assert.Empty(free.Keys.Where(name => takers.GetValueOrDefault(name, true)).Select(static name => $"{name} is named here for nothing"));
    }

    /// <summary>Each with its name here, and with the one that the client has for it.</summary>
    static IEnumerable<(string Name, string Kind)> Takers() =>
        from type in typeof(World).Assembly.GetTypes()
        where type.IsDefined(typeof(FeatureAttribute))
        from method in type.GetMethods(Any)
        from way in method.GetCustomAttributes<GuardedWayAttribute>()
        where way.Admin == 0 && Takes(method)
        select way switch
        {
            RequestAttribute request => ($"{request.Subtype} {request.Value ?? request.Key}".TrimEnd(), KindOf(request)),
            CommandAttribute command => (command.Word, command.Word),
            UseAttribute use => ($"use {use.Kind}", $"use {use.Kind}"),
            _ => throw new InvalidOperationException($"{way} is no request"),
        };

    static string KindOf(RequestAttribute request)
    {
        Dictionary<string, EncodedValue> sample = new() { ["ext_msg_subtype"] = request.Subtype };
        if (request.Key is { } key) sample[key] = $"{request.Value ?? 1}";
        return PaidRequests.KindOf(sample);
    }

    /// <summary>Whether the method, or any that it calls within the realm, takes goods out of a deal, or spends points.</summary>
    static bool Takes(MethodBase handler)
    {
        var seen = new HashSet<MethodBase> { handler };
        var open = new Stack<MethodBase>(seen);
        while (open.TryPop(out var method))
        {
            if (IsTaking(method)) return true;
            var called = StaticSources.UsedBy(method, withLambdas: true).OfType<MethodBase>();
            if (method.GetCustomAttribute<StateMachineAttribute>() is { } machine)
                called = called.Append(machine.StateMachineType.GetMethod("MoveNext", Any)!);
            foreach (var next in called)
                if (next.Module == handler.Module && seen.Add(next)) open.Push(next);
        }
        return false;
    }

    static bool IsTaking(MethodBase method) => (method.DeclaringType!.Name, method.Name) switch
    {
        (nameof(Deal), nameof(Deal.Take) or nameof(Deal.Pay) or nameof(Deal.Hold) or nameof(Deal.Hand)) => true,
        (nameof(Deal), nameof(Deal.Send)) => method.GetParameters().Length == 5,
        ("Skills", "Change") or (_, "set_GodPoints") => true,
        _ => false,
    };
}
