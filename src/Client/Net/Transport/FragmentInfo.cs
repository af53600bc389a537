namespace Selvane;

/// <summary>The pieces of a message that have arrived so far.</summary>
sealed class FragmentInfo
{
    readonly Dictionary<int, byte[]> payloads = [];

    /// <summary>0 until the first piece, which alone knows, is here.</summary>
    public int NumFragments { get; set; }

    /// <summary>Bytes of memory that all pieces took.</summary>
    public long Size { get; private set; }

    /// <summary>Gives the bytes of memory that the piece takes.</summary>
    public int Add(int number, byte[] payload)
    {
        const int upkeep = 100;
        payloads[number] = payload;
        Size += payload.Length + upkeep;
        return payload.Length + upkeep;
    }

    /// <summary>The whole message; null while pieces are missing.</summary>
    public byte[]? Assemble()
    {
        if (NumFragments < 1 || payloads.Count < NumFragments) return null;
        var pieces = new byte[NumFragments][];
        for (var i = 0; i < pieces.Length; i++)
            if (!payloads.TryGetValue(i, out pieces[i]!)) return null;
        var whole = new byte[pieces.Sum(piece => piece.Length)];
        var filled = 0;
        foreach (var piece in pieces)
        {
            piece.CopyTo(whole, filled);
            filled += piece.Length;
        }
        return whole;
    }
}
