namespace Selvane;

/// <summary>For the services that receive the definition server's answers.</summary>
public static class DefinitionReply
{
    /// <summary>Reads an answer. A fault in it ends the reading and is logged; what was read before it stays.</summary>
    public static void Read(string failure, Action read) => Read(() => failure, read);

    /// <summary>The same, with a line that tells how far the reading got.</summary>
    public static void Read(Func<string> failure, Action read)
    {
        try
        {
            read();
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"{failure()}{exception}");
        }
    }
}
