namespace Selvane;

/// <summary>Something that the definition server describes and the client keeps.</summary>
public interface IDefinition
{
    /// <summary>The server's own stamp of the last change. The client only sends it back, to be told what is newer.</summary>
    long date { get; }
}
