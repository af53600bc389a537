namespace Diya.Art;

/// <summary>Shares of bones in a point's movement.</summary>
public static class Skin
{
    /// <summary>Keeps the four strongest, made to add up to 1.</summary>
    public static BoneWeights Weights(Span<(int Bone, float Weight)> shares)
    {
        shares.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        Span<(int Bone, float Weight)> four = stackalloc (int, float)[4];
        var sum = 0f;
        for (var i = 0; i < Math.Min(4, shares.Length); i++)
        {
            if (shares[i].Weight < 0.02f * shares[0].Weight) break;
            four[i] = shares[i];
            sum += shares[i].Weight;
        }
        return new(four[0].Bone, four[0].Weight / sum, four[1].Bone, four[1].Weight / sum, four[2].Bone,
            four[2].Weight / sum, four[3].Bone, four[3].Weight / sum);
    }
}
