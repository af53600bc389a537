namespace Selvane;

/// <summary>For the services that tell of a broken reply in their own words, or have something to do after one.</summary>
static class BrokenReply
{
    /// <summary>Whether the reading came to its end. If not, one line says why.</summary>
    public static bool Survives(string failure, Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (InvalidDataException broken)
        {
            SelvaneLogger.LogError(failure + broken.Message);
            return false;
        }
    }
}
