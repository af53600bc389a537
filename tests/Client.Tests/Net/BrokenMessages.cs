using System.Buffers.Binary;
using Selvane;

namespace Tests.Net;

/// <summary>What a broken or hostile server may send, the same in every run.</summary>
sealed class BrokenMessages
{
    readonly Random dice = new(1);
    int made;

    static readonly byte[][] whole = [.. WorldMessageTests.Received.Select(row => Wire.World(5, row.Data.Item1, row.Data.Item2))];

    byte[] Truncated() => Whole() is var message ? message[..dice.Next(message.Length)] : [];

    byte[] Oversized()
    {
        var message = Whole();
        int[] sizes = [-1, int.MinValue, int.MaxValue, 1 << 24, 1 << 16, 1000];
        if (message.Length >= 16)
            BinaryPrimitives.WriteInt32BigEndian(message.AsSpan(dice.Next(12, message.Length - 3)), sizes[dice.Next(sizes.Length)]);
        return message;
    }

    byte[] Nested()
    {
        // Containers of all kinds, each the first element of the one before.
        var depth = dice.Next(1, 2000);
        var kinds = new byte[] { 20, 21, 22, 23, 25 };
        var values = new List<byte>(Wire.World(5, WorldMessageType.ObjectProperty, 1, ""));
        for (var i = 0; i < depth; i++)
        {
            var kind = kinds[dice.Next(kinds.Length)];
            values.AddRange([kind, 0, 0, 0, 1]);
            if (kind > 22) values.AddRange([0, 0, 0, 0]);
        }
        return [.. values, 5];
    }

    byte[] RandomBytes()
    {
        var message = Wire.World(5, (WorldMessageType)dice.Next(90), new byte[dice.Next(200)]);
        dice.NextBytes(message.AsSpan(12));
        // Small numbers are likelier to be taken for a count or a kind.
        for (var i = 12; i < message.Length; i++) if (dice.Next(2) == 0) message[i] = (byte)dice.Next(26);
        return message;
    }

    byte[] Whole() => [.. whole[dice.Next(whole.Length)]];

    /// <summary>A reply of the login or definition server, whose frame may lie about its length too.</summary>
    public byte[] Framed()
    {
        WorldTcpMessageType[] types = [WorldTcpMessageType.CharacterResponse, WorldTcpMessageType.CharacterSelectResponse,
            WorldTcpMessageType.ServerListResponse, WorldTcpMessageType.PrefabResponse];
        var frame = Wire.Of(Wire.Of((int)types[dice.Next(types.Length)], "10", new byte[] { 1 }, "", "",
            1L, 1, 1, 3, "level", "I", "5", "name", "S", "Ann", "place", "V", "Vector3(1,2,3)"));
        for (var changes = dice.Next(4); changes > 0; changes--) frame[dice.Next(frame.Length)] = (byte)dice.Next(256);
        return frame;
    }

    /// <summary>Where a world is, as the master server says it.</summary>
    public byte[] Resolved()
    {
        var answer = Wire.Of(2, "Vellumar", 1, "127.0.0.1", 5000, "", "", (short)2, (short)1, 1, "name", Wire.Tag(1), "Vellumar");
        for (var changes = dice.Next(4); changes > 0; changes--) answer[dice.Next(answer.Length)] = (byte)dice.Next(256);
        return answer;
    }

    /// <summary>A message of the world: cut off, with a wild length, nested deep, or of chance.</summary>
    public byte[] Next() => (made++ % 4) switch
    {
        0 => Truncated(),
        1 => Oversized(),
        2 => Nested(),
        _ => RandomBytes(),
    };
}
