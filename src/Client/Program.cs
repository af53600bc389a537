return Client.Run(args);

/// <summary>The game's entry.</summary>
public static class Client
{
    public static int Run(string[] args)
    {
        _ = args;
        return Engine.Run(new() { Title = "Vellumar", Assemblies = [typeof(Client).Assembly] });
    }
}
