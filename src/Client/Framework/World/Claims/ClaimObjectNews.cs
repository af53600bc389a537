namespace Selvane;

/// <summary>How one piece is doing, as the server tells whoever asks.</summary>
/// <param name="Finished">Milliseconds since it was finished; below 1 for none.</param>
readonly record struct ClaimObjectNews(int Health, int MaxHealth, bool IsComplete, bool IsFinalStage, bool IsSolo, string Status, string Damage,
    float Built, float Total, double Speed, Dictionary<int, int> Needs, long Finished)
{
    public static ClaimObjectNews Read(ReplyReader reply)
    {
        Dictionary<int, int> needs = [];
        foreach (var i in reply.NeedRows("itemCount")) needs[reply.Need<int>($"item{i}")] = reply.Need<int>($"itemCount{i}");
        return new(reply.Need<int>("health"), reply.Need<int>("maxHealth"), reply.Need<bool>("complete"), reply.Need<bool>("fstage"),
            reply.Need<bool>("solo"), reply.Optional<string>("status") ?? "", reply.Optional<string>("damage") ?? "",
            reply.Need<long>("dTime") + reply.Need<long>("cTime"), reply.Need<long>("tTime"), reply.Need<double>("sTime"), needs,
            reply.Need<long>("timeCompleted"));
    }
}
