namespace Selvane;

/// <summary>Who is in the player's party, for those who have only an id.</summary>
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
