/// <summary>What the game calls itself.</summary>
public static class Client
{
    public const string Title = "Vellumar";

    public static string Version => typeof(Client).Assembly.GetName().Version!.ToString(3);
}
