namespace Selvane;

/// <summary>A friend, or somebody who is blocked.</summary>
public sealed class SelvaneSocialMember
{
    public required OID oid;
    public required string name;
    /// <summary>The server's list does not tell it.</summary>
    public int level;
    /// <summary>Online; known of friends only.</summary>
    public bool status;
}
