namespace Realm;

sealed partial class Ways
{
    public void Request(Player player, string subtype, Properties values)
    {
        var handler = Narrowest(subtype, values);
        Serve(player, subtype, isRoutine: handler?.Way is RequestAttribute { Routine: true }, serve: () =>
        {
            if (handler is null) throw new ProtocolFault("no feature answers that.");
            handler.CheckRight(player);
            try
            {
                handler.Call(player, values);
            }
            catch (Refusal refusal) when (handler.Way is RequestAttribute { IsWritten: false })
            {
                // It was sent by a window, which may well lie over the chat.
                throw new Denial(refusal.Message);
            }
        });
    }

    /// <summary>A message with a type of its own is a request like any other, whose answer "/try drop" can lose.</summary>
    public void Message(PlayerNotice message) => Serve(message.Player, message.GetType().Name, () => world.Raise(message));

    public void Command(Player player, Target target, string line)
    {
        var (word, rest) = Wording.Split(line);
        Serve(player, word, () =>
        {
            if (!commands.TryGetValue(word, out var handler))
            {
                world.Refuse($"{player.Name} sends {word}: no feature knows that command.");
                throw new Refusal($"There is no command {word}.");
            }
            handler.CheckRight(player);
            if (!Wording.Call(handler, player, target, rest)) throw new Refusal($"Write it like this: {word} {Wording.Usage(handler)}");
        });
    }

    public void Use(Player player, long itemId, Target target) => Serve(player, "an item", () =>
    {
        // A double click on the last potion names one that is gone.
        if (player.Belongings.Find(itemId) is not { Spot.Area: Area.Bags or Area.Worn or Area.Pet } item) throw new Refusal("You do not carry that item.");
        var definition = world.Ledger.DefinitionOf(item);
        var handler = uses.GetValueOrDefault(definition.Text("kind")) ?? uses.GetValueOrDefault(definition.Text("type"))
            ?? throw new Refusal($"{definition.Name} cannot be used.");
        handler.CheckRight(player);
        handler.Call(player, item, target);
    });

    /// <summary>Carries out a line behind "/try". Whoever calls this has checked the right, and gets the <see cref="Refusal"/>.</summary>
    public void Practise(Player player, string line)
    {
        var (word, rest) = Wording.Split(line);
        var (second, afterSecond) = Wording.Split(rest);
        if (practice.ContainsKey($"{word} {second}")) (word, rest) = ($"{word} {second}", afterSecond);
        var handler = practice.GetValueOrDefault(word) ?? throw new Refusal($"There is no /try {word}. /try alone lists what there is.");
        if (!Wording.Call(handler, player, new(player.Id), rest)) throw new Refusal($"Write it like this: /try {PracticeLine(handler)}");
    }

    public bool IsPractice(string word) => practice.ContainsKey(word);

    /// <summary>Each practice command as it is written, in the order of the alphabet.</summary>
    public IEnumerable<string> PracticeLines => practice.Values.Select(PracticeLine).Order(StringComparer.Ordinal);

    static string PracticeLine(Handler handler)
    {
        var way = (PracticeAttribute)handler.Way;
        return $"{way.Word} {way.Usage ?? Wording.Usage(handler)}".TrimEnd();
    }

    Handler? Narrowest(string subtype, Properties values)
    {
        foreach (var (key, value) in values)
            if (value is not null && requests.TryGetValue((subtype, key, value), out var byValue)) return byValue;
        foreach (var key in values.Keys)
            if (requests.TryGetValue((subtype, key, null), out var byKey)) return byKey;
        return requests.GetValueOrDefault((subtype, null, null));
    }

    /// <summary>Carries out a request. Whatever goes wrong costs this one alone, and the player reads a line about it.</summary>
    void Serve(Player player, string what, Action serve, bool isRoutine = false)
    {
        player.BeginRequest(what, isRoutine);
        try
        {
            serve();
        }
        catch (Refusal refusal)
        {
            player.Inform(refusal.Message);
        }
        catch (CodedRefusal refusal)
        {
            refusal.TellTo(player);
        }
        catch (Exception exception)
        {
            world.Refuse($"{player.Name} sends {what}: {(exception is ProtocolFault ? exception.Message : exception)}");
            player.Inform($"The realm cannot do that: {what}");
        }
        finally
        {
            player.EndRequest();
            if (!isRoutine) world.SaveSoon();
        }
    }
}
