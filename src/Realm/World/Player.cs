namespace Realm;

/// <summary>A character in the world: somebody at a client, or a <see cref="Companion"/>.</summary>
public abstract class Player : Thing
{
    const int SystemChannel = 2;

    bool isUnheard;
    long movedAt;

    private protected Player(World world, Account account, Character character)
        : base(character.Id, character.Name, ThingKind.Player, character.Properties.Find<string>("model") ?? "")
    {
        World = world;
        Account = account;
        Character = character;
        Properties = new(character.Properties) { ["adminLevel"] = AdminLevel, ["faction"] = character.God };
        // The hall knows tribe and path by their names, the world by their numbers, with the names beside them.
        foreach (var key in (string[])["race", "aspect"])
            if (Properties.GetValueOrDefault(key + "Id") is int id) (Properties[key + "Name"], Properties[key]) = (Properties[key], id);
    }

    public World World { get; }
    public Account Account { get; }
    public Character Character { get; }
    public Belongings Belongings => Character.Belongings;

    /// <summary>Where the player is, or was at the end.</summary>
    public new Instance Instance
    {
        get => base.Instance!;
        internal set => base.Instance = value;
    }

    /// <summary>Whether the player's client has loaded the scene and sees the world.</summary>
    public bool IsPresent { get; internal set; }

    public bool HasLeft { get; internal set; }

    /// <summary>How often the client has told where the player is. It counts along.</summary>
    public long Updates { get; internal set; }

    public int Level => Character.Level;

    /// <summary>The character's, as far as its account allows.</summary>
    public int AdminLevel => Math.Min(Character.AdminLevel, Account.AdminLevel);

    /// <summary>When the player was last heard to move, or was moved; a time of the world's clock.</summary>
    internal long MovedAt => movedAt;

    /// <summary>Milliseconds from the world to the player's client and back.</summary>
    internal virtual long LineDelay => 0;

    /// <summary>Whether the player's client answers no more, though its line is still open.</summary>
    internal virtual bool HasDroppedOut => false;

    internal bool HasEntered { get; set; }
    internal bool? NextRollWins { get; set; }

    /// <summary>The next request is carried out, and the player hears nothing of it.</summary>
    internal bool LosesNextAnswer { get; set; }

    private protected override bool Lives => !HasLeft;
    private protected override Instance? Stage => IsPresent ? Instance : null;

    /// <summary>So that a deal can name either.</summary>
    public static implicit operator Character(Player player) => player.Character;

    /// <inheritdoc cref="Character.State{T}"/>
    public T State<T>() where T : class, new() => Character.State<T>();

    public void Forget<T>() => Character.Forget<T>();

    public override void Set(Properties changes)
    {
        base.Set(changes);
        World.Raise(new Changed(this, changes));
    }

    /// <summary>Sets a property for good: it is saved with the character, and the hall knows it too.</summary>
    public void Keep(string key, object value)
    {
        // Throws now for a kind of value that could be neither saved nor listed later.
        Writer.OldText(value);
        Character.Properties[key] = value;
        Set(key, value);
    }

    public void Send(Writer message) => Send(message.ToArray());

    /// <summary>Sends several messages as few as the line allows.</summary>
    public virtual void SendTogether(IEnumerable<Writer> messages)
    {
        foreach (var message in messages) Send(message);
    }

    /// <summary>An extension message: a subtype and named values. Its header names the player, or whatever it is about.</summary>
    public void Tell(string subtype, Properties values, long? about = null) => Send(new Writer()
        .Long(about ?? Id).Int((int)MessageType.Extension).Byte(0).Values(new Properties(values) { ["ext_msg_subtype"] = subtype }));

    /// <summary>Tells what has happened to the player: a "general_event", an "error_event" or a "requirement_failed_event".</summary>
    public void Report(string kind, string code, int number = 0, string text = "") =>
        Tell(kind, new() { ["event"] = code, ["val"] = number, ["data"] = text });

    /// <summary>A system line in the player's chat.</summary>
    public void Inform(string line) => Send(Say(MessageType.Chat).Text("").Int(SystemChannel).Text(line));

    /// <summary>Sends the player to another world.</summary>
    public void SendThroughPortal(string world) => Send(Say(MessageType.Portal).Text(world).Long(Id));

    /// <summary>Ends the stay, after all that was sent has arrived or at once.</summary>
    public abstract void Leave(bool atOnce = false);

    /// <summary>Lets the player go in good order, back to the account's characters.</summary>
    public virtual void LogOut() => Leave();

    internal void SendScene() => Send(Say(MessageType.Scene).Text(Instance.Map.Scene).Flag(false));

    /// <summary>The time of a move. Clients ignore one that is no later than the last.</summary>
    internal long StampMove() => movedAt = Math.Max(World.Clock.Now, movedAt + 1);

    internal virtual void PutAt(Place place)
    {
        Place = place;
        Heading = default;
    }

    internal virtual void Move(Place heading, Place place, Turn turn)
    {
        // What comes during a journey is still about the scene before.
        if (!IsPresent) return;
        var from = Place;
        Heading = heading;
        Place = place;
        Turn = turn;
        Instance.TellAll(Movement(StampMove()), except: this);
        if (place != from) World.Raise(new Moved(this, from));
    }

    /// <summary>A private copy will be gone at the next login: then it is the gate of the map that the player came from.</summary>
    internal void NoteWhereabouts()
    {
        var cameFrom = World.PublicInstance(Character.Whereabouts?.Scene ?? "") ?? World.Home;
        Character.Whereabouts = Instance.IsPrivate ? new(cameFrom.Map.Scene, cameFrom.Gate, Turn.None) : new(Instance.Map.Scene, Place, Turn);
    }

    /// <summary>Tells of each request and command by its name, before it is served.</summary>
    public event Action<string>? Asks;

    internal void BeginRequest(string what, bool isRoutine = false)
    {
        Asks?.Invoke(what);
        // What comes by itself must not use up the answer that is to be lost.
        isUnheard = LosesNextAnswer && !isRoutine && what != Heartbeat.Subtype;
    }

    internal void EndRequest() => isUnheard = false;

    /// <summary>Does what a request has put off, which can be refused as the request itself could.</summary>
    private protected override void Ring(Action action)
    {
        try
        {
            action();
        }
        catch (Refusal refusal)
        {
            Inform(refusal.Message);
        }
        catch (CodedRefusal refusal)
        {
            refusal.TellTo(this);
        }
    }

    private protected abstract void Deliver(byte[] message);

    void Send(byte[] message)
    {
        if (isUnheard) LosesNextAnswer = false;
        else if (!HasLeft) Deliver(message);
    }
}
