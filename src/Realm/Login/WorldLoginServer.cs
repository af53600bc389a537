/*
 * Serves any number of framed requests on one connection, each a type followed by its fields.
 * Request 10 exchanges a token for an account, which stays with the connection and which making,
 * deleting and selecting characters need. Selecting one gives out a token and the proxy's port,
 * the way into the world. The loop has no exit of its own: an exception ends it, and the base
 * class then closes the connection.
 */
namespace Realm;

/// <summary>Shows the player's characters, makes and deletes them, and gives out the way into the world.</summary>
public sealed class WorldLoginServer(RealmServices services, WorldProxy proxy, Func<int> loginPort) : TcpServer(services)
{
    Welcome Welcome => Services.World.Get<Welcome>();

    protected override void Serve(Connection connection)
    {
        Account? account = null;
        while (true)
        {
            var request = new Reader(connection.Bytes());
            var type = request.Int();
            // Each request is handled inside World.Do, and its answer goes out after that, so a
            // slow client does not hold up the world.
            var answer = Services.World.Do(_ => type switch
            {
                10 => Characters(request, ref account),
                3 => Delete(request, Known(account)),
                5 => Create(request, Known(account)),
                8 => Select(request, Known(account)),
                11 => Worlds(request, account),
                13 => Heartbeat(request),
                _ => throw new ProtocolFault($"There is no request {type}."),
            });
            // Comes after the handler, which alone knows what fields its request has. A fault here
            // means that no answer is sent.
            request.End();
            if (Services.MayAnswer()) connection.SendFramed(answer.ToArray());
        }
    }

    static Account Known(Account? account) => account ?? throw new ProtocolFault("Nobody has shown a token yet.");

    static Writer Answer(int type) => new Writer().Int(type);

    Writer Characters(Reader request, ref Account? account)
    {
        var version = request.Text();
        // Replaces whatever account was known. A token that is not valid leaves none, and later
        // requests that need one then fail.
        account = Services.Tokens.Holder<Account>(request.Bytes());
        // A wrong version is told before a bad token, but the account is still set and its
        // characters are listed with the error.
        var error = version != Services.Options.ClientVersion ? "Unsupported client version" : account is null ? "Invalid token" : "";
        var answer = Answer(2).Text(Services.Options.ClientVersion).Bytes(account is null ? [] : Services.Tokens.Give(account)).Text(error).Text("")
            .Long(account?.Id ?? 0).Int(Services.Options.CharacterSlots).Int(account?.Characters.Count ?? 0);
        foreach (var character in account?.Characters ?? []) answer.OldValues(Welcome.Describe(character));
        return answer.Int(Services.Switches.TakeQueuePlace());
    }

    Writer Create(Reader request, Account account)
    {
        // Whether there is a character decides the answer; the refusal is only used when there is
        // none.
        var refusal = Welcome.Forge(account, request.OldValues(), out var character);
        return Answer(6).OldValues(character is null ? new() { ["status"] = false, ["errorMessage"] = refusal } : Welcome.Describe(character));
    }

    /// <summary>A refusal names no character.</summary>
    Writer Delete(Reader request, Account account)
    {
        var id = request.OldValues().Need<Oid>("characterId");
        return Answer(4).OldValues(Services.Accounts.DeleteCharacter(account, id.Value) ? new() { ["characterId"] = id } : new Properties());
    }

    Writer Select(Reader request, Account account)
    {
        var id = request.OldValues().Need<Oid>("characterId");
        // A place above 0 is the whole answer. Nothing is remembered, so the client has to select
        // again.
        if (Services.Switches.TakeQueuePlace() is > 0 and var place) return Answer(9).Values(new Properties { ["positionInQueue"] = place });
        // The search covers only this account's characters, so another account's gets the same
        // answer as one that does not exist.
        if (account.Characters.Find(character => character.Id == id.Value) is not { } character)
            return Answer(9).Values(new Properties { ["errorMessage"] = "This character does not exist." });
        // This token stands for account and character together, while the one from Characters
        // stands for the account alone.
        return Answer(9).Values(new Properties
        {
            ["token"] = Services.Tokens.Give(new Entry(account, character)), ["proxyHostname"] = ":same", ["proxyPort"] = proxy.Port,
        });
    }

    Writer Worlds(Reader request, Account? account)
    {
        // Both fields are read only to get past them. No account is needed for this request.
        request.Text();
        request.Bytes();
        var worlds = Welcome.DescribeWorlds(account, loginPort());
        var answer = Answer(12).Text(Services.Options.ClientVersion).Bytes([]).Text("").Int(worlds.Length);
        foreach (var world in worlds) answer.OldValues(world);
        return answer;
    }

    Writer Heartbeat(Reader request)
    {
        request.Text();
        request.Bytes();
        return Answer(14).Text(Services.Options.ClientVersion);
    }
}

/// <summary>A character on its way from the login to the world.</summary>
sealed record Entry(Account Account, Character Character);
