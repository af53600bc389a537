namespace Realm;

/// <summary>Somebody on the line to the world: at first a stranger, after the login a player.</summary>
sealed class Visitor
{
    readonly RealmServices services;
    readonly World world;
    readonly Link link;
    Player? player;
    bool hasLeft;

    public Visitor(RealmServices services, World world, Link link)
    {
        this.services = services;
        this.world = world;
        this.link = link;
        link.Received = message => world.Post(() => Hear(message));
        link.Closed = () => world.Post(Leave);
    }

    void Leave()
    {
        if (player is not null) world.Leave(player);
        player = null;
        hasLeft = true;
    }

    void Hear(byte[] message)
    {
        // A client walks on until it hears that it may go.
        if (hasLeft) return;
        try
        {
            var reader = new Reader(message);
            var sender = reader.Long();
            var type = (MessageType)reader.Int();
            if (player is null) Login(type, sender, reader);
            else if (sender != player.Id) throw new ProtocolFault($"{player.Name} speaks as {sender}.");
            else Hear(player, type, reader);
            reader.End();
        }
        catch (ProtocolFault fault)
        {
            services.Refuse($"{player?.Name ?? "A stranger"} in the world: {fault.Message}");
            link.Close();
        }
    }

    void Login(MessageType type, long sender, Reader reader)
    {
        if (type != MessageType.Login) throw new ProtocolFault($"{type} comes before the login.");
        if (sender != 0) throw new ProtocolFault($"{sender} is nobody yet.");
        var id = reader.Long();
        var version = reader.Text();
        var entry = services.Tokens.Take<Entry>(reader.Bytes());
        var refusal = !version.StartsWith(services.Options.ClientVersion, StringComparison.Ordinal) ? "Login Failed: Unsupported client version"
            : entry?.Character.Id != id ? "Login Failed: Secure token invalid."
            : world.Players.Exists(other => other.Id == id) ? "Login Failed: Already connected"
            : null;
        if (refusal is not null)
        {
            link.Send(new Writer().Long(id).Int((int)MessageType.LoginAnswer).Long(world.Now).Flag(false).Text(refusal).Text("").ToArray());
            link.Close();
            return;
        }
        player = new(entry!, link, services.Switches) { Place = world.Gate, Properties = Facts(entry!.Character) };
        world.Players.Add(player);
        player.Send(player.Say(MessageType.LoginAnswer).Long(world.Now).Flag(true).Text("Welcome").Text(services.Options.ClientVersion));
        player.Send(player.Appearance(world.Now));
        player.Send(player.Say(MessageType.Scene).Text(services.Options.Scene).Flag(false));
    }

    static Properties Facts(Character character) => new(character.Properties) { ["health"] = 100, ["health-max"] = 100, ["mana"] = 50, ["mana-max"] = 50 };

    void Hear(Player player, MessageType type, Reader reader)
    {
        switch (type)
        {
            case MessageType.Movement:
                reader.Long();
                Move(player, reader.Place(), reader.Place(), reader.Turn());
                if (reader.Long() is var count && count != player.Updates++) throw new ProtocolFault($"The movement {count} comes as number {player.Updates - 1}.");
                break;
            case MessageType.Direction:
                reader.Long();
                Move(player, reader.Place(), reader.Place(), player.Turn);
                break;
            case MessageType.Orientation:
                Move(player, player.Heading, player.Place, reader.Turn());
                break;
            case MessageType.Chat:
                var name = reader.Text();
                var channel = reader.Int();
                world.TellAll(player.Say(MessageType.Chat).Text(name.Length > 0 ? player.Name : "").Int(channel).Text(reader.Text()));
                break;
            case MessageType.Command:
                reader.Long();
                var (word, rest) = reader.Text().Split(' ', 2) is [var first, .. var more] ? (first, string.Concat(more)) : ("", "");
                if (world.Commands.TryGetValue(word, out var command)) command(player, rest);
                else services.Refuse($"{player.Name} gives the unknown command {word}.");
                break;
            case MessageType.Extension:
                var flags = reader.Byte();
                if (flags > 3) throw new ProtocolFault($"An extension message has the flags {flags}.");
                if ((flags & 1) != 0) reader.Long();
                var values = reader.Values();
                var subtype = values.Need<string>("ext_msg_subtype");
                if (world.Requests.TryGetValue(subtype, out var answer)) answer(player, values);
                else services.Refuse($"{player.Name} asks the unknown {subtype}.");
                break;
            case MessageType.Logout:
                if (!reader.Flag() || reader.Text() != "test") throw new ProtocolFault("A logout looks different.");
                Logout(player);
                break;
            case MessageType.SceneLoaded:
                reader.Text();
                world.Enter(player);
                break;
            case MessageType.Alive or MessageType.Acquire or MessageType.QuestRequest or MessageType.QuestConclude:
                reader.Long();
                break;
            case MessageType.Equip:
                reader.Long();
                reader.Text();
                break;
            case MessageType.Attack:
                reader.Long();
                reader.Text();
                reader.Flag();
                break;
            case MessageType.QuestAnswer:
                reader.Long();
                reader.Long();
                reader.Flag();
                break;
            case MessageType.ActivateItem:
                reader.Long();
                reader.Long();
                break;
            case MessageType.TradeOffer:
                reader.Long();
                reader.Flag();
                reader.Flag();
                for (var left = reader.Int(); left > 0; left--) reader.Long();
                break;
            default:
                throw new ProtocolFault($"No client sends {type}.");
        }
    }

    void Move(Player player, Place heading, Place place, Turn turn)
    {
        (player.Heading, player.Place, player.Turn) = (heading, place, turn);
        world.TellAll(player.Say(MessageType.Movement).Long(world.Now).Place(heading).Place(place).Turn(turn).Flag(false), except: player);
    }

    void Logout(Player player)
    {
        var answer = player.Say(MessageType.Logout).Flag(true).Flag(world.LogoutToCharacters);
        if (world.LogoutToCharacters) answer.Int(0).Bytes(services.Tokens.Give(player.Account));
        player.Send(answer);
        Leave();
        link.Close();
    }
}
