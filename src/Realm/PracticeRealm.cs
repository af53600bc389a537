namespace Realm;

/// <summary>All servers of the game in one small program, to play and to test with when no other is in reach.</summary>
public sealed class PracticeRealm : IDisposable
{
    readonly RealmServices services;
    readonly FileStream claim;
    readonly World world;
    readonly WorldProxy proxy;

    public PracticeRealm(RealmOptions options)
    {
        Keys.Prepare(options.DataFolder);
        // All files are read before anything listens, so a fault in one leaves nothing open.
        var book = new DefinitionBook(options.Definitions);
        Catalogue catalogue;
        claim = Claim(options.DataFolder);
        // A player waits for both, and each takes as long as the other.
        var beside = Task.Run(() => new RealmServices(options, book));
        try
        {
            catalogue = new(options, book);
            services = beside.GetAwaiter().GetResult();
        }
        catch
        {
            // What else it may have to say is not worth a second message.
            Task.WaitAny(beside);
            _ = beside.Exception;
            claim.Dispose();
            throw;
        }
        world = services.World;
        proxy = new(services, world);
        WorldLogin = new(services, proxy, () => WorldLogin!.Port);
        Master = new(services);
        Resolve = new(services, () => WorldLogin.Port);
        Definitions = new(services, catalogue);
        world.ReloadDefinitions = () => ReloadDefinitions();
        Content = new(services);
        Site = new(services);
        world.Begin();
    }

    /// <summary>Tells this realm from every other. Clients need it, since each counts its characters from the same number.</summary>
    public string Id => world.RealmId;

    /// <summary>Where all servers listen.</summary>
    public string Host => "127.0.0.1";

    public MasterServer Master { get; }
    public ResolveServer Resolve { get; }
    public WorldLoginServer WorldLogin { get; }
    public DefinitionServer Definitions { get; }
    public ContentServer Content { get; }
    public WebSite Site { get; }
    public int ProxyPort => proxy.Port;

    /// <summary>The way from the world to the client with this port of its own, while it is open.</summary>
    public Link? FindLink(int clientPort) => proxy.FindLink(clientPort);

    public RealmOptions Options => services.Options;
    public Switches Switches => services.Switches;
    public Accounts Accounts => services.Accounts;
    public World World => world;

    /// <summary>With which the client has to encrypt names and passwords.</summary>
    public string PublicKey => services.Keys.PublicKey;

    /// <summary>Offences of clients against the protocol.</summary>
    public IReadOnlyCollection<string> Refusals => services.Refusals;

    /// <summary>Reads the files that describe the world anew, or those of another folder, and has all players ask for what has changed.</summary>
    public void ReloadDefinitions(string? folder = null)
    {
        var book = new DefinitionBook(folder ?? Options.Definitions);
        Definitions.Reload(book);
        world.Do(_ =>
        {
            world.Book = book;
            foreach (var player in world.Players)
            {
                player.Tell("sv.reloaded", []);
                // Clients hold these back until they have the new definitions, too.
                world.Ledger.Show(player);
            }
        });
    }

    /// <summary>Cuts every connection; new ones are welcome.</summary>
    public void Disconnect()
    {
        proxy.Disconnect();
        WorldLogin.Disconnect();
        Master.Disconnect();
        Resolve.Disconnect();
        Definitions.Disconnect();
        Content.Disconnect();
        Site.Disconnect();
    }

    public void Dispose()
    {
        Site.Dispose();
        Content.Dispose();
        Definitions.Dispose();
        Resolve.Dispose();
        Master.Dispose();
        WorldLogin.Dispose();
        proxy.Dispose();
        world.Dispose();
        claim.Dispose();
    }

    /// <summary>The system's error numbers for a file that another program keeps to itself. A disk that takes nothing has other numbers.</summary>
    const int SharedOnLinux = 11, SharedOnMac = 35, SharedOnWindows = unchecked((int)0x80070020);

    /// <summary>Two realms in one folder would save over each other. The system lifts the claim of one that is killed.</summary>
    static FileStream Claim(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new(Path.Combine(folder, "realm.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException taken) when (taken.HResult is SharedOnLinux or SharedOnMac or SharedOnWindows)
        {
            throw new IOException($"The realm in {folder} is open already. A second one needs a folder of its own: --data FOLDER", taken);
        }
    }
}
