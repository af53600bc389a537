/// <summary>The name and version that the game shows.</summary>
public static class Client
{
    public const string Title = "Vellumar";

    public static string Version => typeof(Client).Assembly.GetName().Version!.ToString(3);
}
