namespace Selvane;

/// <summary>Tells members of the player's party from others by an id alone.</summary>
public static class GroupMemberTracker
{
    public static bool IsGroupMember(long oid)
    {
        if (SelvaneGroup.Instance?.Members is not { } members) return false;
        for (var i = 0; i < members.Count; i++)
            if (members[i].oid?.ToLong() == oid) return true;
        return false;
    }
}
