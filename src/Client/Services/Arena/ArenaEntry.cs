namespace Selvane;

/// <summary>An arena that the server offers.</summary>
public sealed class ArenaEntry
{
    /// <summary>Its place in the list.</summary>
    public int index_ = -1;
    /// <summary>The number by which, with its type, a request to join the queue names it.</summary>
    public int ArenaId = -1;
    public int ArenaType;
    public string ArenaName = "", Description = "";
    /// <summary>The hours at which it is open each day; all four 0 for always.</summary>
    public int StartHour, StartMin, EndHour, EndMin;
    /// <summary>The length of a match, in minutes.</summary>
    public int ArenaLenght;
    public int numTeams = 2;
    /// <summary>The players of each team.</summary>
    public List<int> teamSize = [];
    /// <summary>The lowest and the highest level that it admits.</summary>
    public int ReqLeval = 1, MaxLeval = 1;
    public bool ArenaQueued;

    internal static ArenaEntry Read(ReplyReader reply, int row) => new()
    {
        index_ = row,
        ArenaName = reply.Need<string>($"arenaName{row}"),
        ArenaId = reply.Need<int>($"arenaTemp{row}"),
        ArenaType = reply.Need<int>($"arenaType{row}"),
        ReqLeval = reply.Need<int>($"arenaLevel{row}"),
        MaxLeval = reply.Need<int>($"arenaMaxLevel{row}"),
        ArenaLenght = reply.Need<int>($"arenaLenght{row}"),
        Description = reply.Need<string>($"arenaDesc{row}"),
        ArenaQueued = reply.Need<bool>($"arenaQueued{row}"),
        StartHour = reply.Need<int>($"arenaStartHour{row}"),
        StartMin = reply.Need<int>($"arenaStartMin{row}"),
        EndHour = reply.Need<int>($"arenaEndHour{row}"),
        EndMin = reply.Need<int>($"arenaEndMin{row}"),
        numTeams = reply.Need<int>($"arenaNumTeams{row}"),
        teamSize = [.. reply.NeedRows($"arenaNumTeams{row}").Select(team => reply.Need<int>($"arenaTeamSize{row}_{team}"))],
    };
}
