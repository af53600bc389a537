/*
 * Turns what one network link receives into acts in the world. Take runs on the network's threads
 * and only counts and queues; Hear, Leave and the methods below them run inside the world, one at
 * a time, so player and hasLeft need no lock. The first message has to be a login, which creates
 * the player. Each later one is read by Understand into an action, which runs only after the
 * reader's end check. A ProtocolFault on the way is noted and closes the link.
 */
namespace Realm;

/// <summary>Somebody on the line to the world: at first a stranger, after the login a player.</summary>
sealed class Visitor
{
    /// <summary>Some minutes of play, which no client sends within the moment that the world needs for them.</summary>
    const int MostUnheard = 10_000;

    readonly RealmServices services;
    readonly World world;
    readonly Link link;
    Player? player;
    /// <summary>
    /// Never reset. Leave also clears the player, so without this flag a message still in the queue
    /// would be taken for a stranger's first one.
    /// </summary>
    bool hasLeft;
    /// <summary>
    /// Messages queued but not yet begun. Network threads raise it while the world lowers it, hence
    /// Interlocked.
    /// </summary>
    int unheard;

    public Visitor(RealmServices services, World world, Link link)
    {
        this.services = services;
        this.world = world;
        this.link = link;
        link.Received = Take;
        // Posted rather than called, so that it runs in the world and behind the messages queued
        // before it.
        link.Closed = () => world.Post(Leave);
    }

    /// <summary>On the network's threads.</summary>
    void Take(byte[] message)
    {
        if (Interlocked.Increment(ref unheard) > MostUnheard)
        {
            link.GiveUp("asks faster than the world can answer");
            return;
        }
        world.Post(() =>
        {
            Interlocked.Decrement(ref unheard);
            try
            {
                Hear(message);
            }
            finally
            {
                // Counted even when Hear throws. Anything but a ProtocolFault passes on to the
                // world's Guard, which notes it.
                link.CountHeard();
            }
        });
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
            else
            {
                var act = Understand(player, type, reader);
                reader.End();
                act();
            }
        }
        catch (ProtocolFault fault)
        {
            services.Refuse($"{link.Client} in the world: {fault.Message}");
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
        // Comes before the checks, so a malformed login ends as a fault, while a well-formed but
        // refused one gets an answer.
        reader.End();
        // The order matters. Without an entry the id compares as null, which differs from every
        // id, so the right side of the "or" is not evaluated. IsTaken stands last because it acts:
        // it may warn or remove the present player, which only a login with a matching entry
        // should cause.
        var refusal = !version.StartsWith(services.Options.ClientVersion, StringComparison.Ordinal) ? "Login Failed: Unsupported client version"
            : entry?.Character.Id != id || !entry.Account.Characters.Contains(entry.Character) ? "Login Failed: Secure token invalid."
            : IsTaken(id) ? "Login Failed: Already connected"
            : null;
        if (refusal is not null)
        {
            link.Send(new Writer().Long(id).Int((int)MessageType.LoginAnswer).Long(world.Clock.Now).Flag(false).Text(refusal).Text("").ToArray());
            link.Close();
            return;
        }
        player = new RemotePlayer(world, entry!, link, Logout);
        link.Client = player.Name;
        player.Send(player.Say(MessageType.LoginAnswer).Long(world.Clock.Now).Flag(true).Text("Welcome").Text(services.Options.ClientVersion));
        world.Admit(player);
        // Must follow Admit, which sets the place and turn written here. Others see the player
        // only after SceneLoaded leads to World.Enter.
        player.Send(player.Appearance(world.Clock.Now));
        player.SendScene();
    }

    /// <summary>
    /// Whether somebody plays the character. One whose client has crashed gives way; any other is told, and whether that is answered decides the
    /// next try.
    /// </summary>
    bool IsTaken(long id)
    {
        if (world.FindPlayer(id) is not { } present) return false;
        if (!present.HasDroppedOut)
        {
            present.Inform("Somebody else has tried to enter the world as you.");
            return true;
        }
        // Takes the old player off the world's list before Login admits the new one, so that
        // FindPlayer does not meet two with one id.
        world.Leave(present);
        present.Leave(atOnce: true);
        return false;
    }

    /// <summary>Reads a message and gives what it asks for, which is done only when the whole message was sound.</summary>
    Action Understand(Player player, MessageType type, Reader reader)
    {
        // All reading happens now, and only the effect waits in the returned action. Arguments are
        // evaluated from left to right, so the order of the reader calls is the order of the
        // fields in the message.
        switch (type)
        {
            case MessageType.Movement or MessageType.Direction or MessageType.Orientation:
                return Movement(player, type, reader);
            case MessageType.Chat:
                // The sender's name, which the realm knows better.
                reader.Text();
                return Raising(new Said(player, reader.Int(), reader.Text()));
            case MessageType.Command:
                var target = reader.Long();
                var line = reader.Text();
                return () => world.Ways.Command(player, new(target), line);
            case MessageType.Extension:
                return Request(player, reader);
            case MessageType.ActivateItem:
                var (aim, item) = (reader.Long(), reader.Long());
                return () => world.Ways.Use(player, item, new(aim));
            case MessageType.Equip:
                return Raising(new Equip(player, reader.Long(), reader.Text()));
            case MessageType.Attack:
                return Raising(new Attack(player, reader.Long(), reader.Text(), reader.Flag()));
            case MessageType.QuestAnswer:
                return Raising(new QuestAnswer(player, reader.Long(), reader.Long(), reader.Flag()));
            case MessageType.TradeOffer:
                return Raising(new TradeOffer(player, reader.Long(), reader.Flag(), reader.Flag(), reader.Longs()));
            case MessageType.Logout:
                if (!reader.Flag() || reader.Text() != "test") throw new ProtocolFault("A logout looks different.");
                return () => Logout(player);
            case MessageType.SceneLoaded:
                reader.Text();
                return () => world.Enter(player);
            case MessageType.Alive or MessageType.Acquire or MessageType.QuestRequest or MessageType.QuestConclude:
                // Read although unused, since the end check follows.
                reader.Long();
                return static () => { };
            default:
                throw new ProtocolFault($"No client sends {type}.");
        }
    }

    Action Raising(PlayerNotice notice) => () => world.Ways.Message(notice);

    static Action Movement(Player player, MessageType type, Reader reader)
    {
        // What a message does not carry keeps its present value: Orientation brings only a turn,
        // Direction only heading and place, Movement all three.
        var heading = player.Heading;
        var place = player.Place;
        var turn = player.Turn;
        if (type != MessageType.Orientation)
        {
            _ = reader.Long();
            heading = reader.Place();
            place = reader.Place();
        }
        if (type != MessageType.Direction) turn = reader.Turn();
        // Movements must count up without a gap. With Updates at 4, number 4 passes and leaves 5;
        // number 6 would fail and be reported as coming as number 4, hence the minus one. The
        // count rises during reading, before the action runs.
        if (type == MessageType.Movement && reader.Long() is var count && count != player.Updates++)
            throw new ProtocolFault($"The movement {count} comes as number {player.Updates - 1}.");
        return () => player.Move(heading, place, turn);
    }

    Action Request(Player player, Reader reader)
    {
        var flags = reader.Byte();
        if (flags > 3) throw new ProtocolFault($"An extension message has the flags {flags}.");
        // Only the lowest bit changes the layout: with flags 1 or 3 a number precedes the values
        // and is skipped, with 0 or 2 they follow directly.
        if ((flags & 1) != 0) reader.Long();
        var values = reader.Values();
        var subtype = values.Need<string>("ext_msg_subtype");
        return () => world.Ways.Request(player, subtype, values);
    }

    /// <summary>
    /// The answer goes out before the link closes, and carries a token for the account only when
    /// the way leads back to the characters. Leave clears the player, so the Leave posted when the
    /// link closes finds nobody to remove.
    /// </summary>
    void Logout(Player player)
    {
        var answer = player.Say(MessageType.Logout).Flag(true).Flag(world.LogoutToCharacters);
        if (world.LogoutToCharacters) answer.Int(0).Bytes(services.Tokens.Give(player.Account));
        player.Send(answer);
        Leave();
        link.Close();
    }
}
