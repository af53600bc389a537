/*
 * Turns EncodedValue trees into bytes and back by recursion: a container writes its kind and
 * element count, then hands each element to the same method that wrote the container. Reading
 * mirrors this, so each write case and its read case must keep the same order and width. An
 * instance works in one direction, given by its constructor. While reading, it counts nesting and
 * elements over the whole message, so further reads from one message should share the instance.
 * Property maps can also be written and read bare, without a kind byte in front.
 */
using System.Collections.Frozen;

namespace Selvane;

/// <summary>
/// Reads and writes values that say of themselves what they are: a byte for the kind, then the value; containers hold further such values.
/// One is made over one message.
/// </summary>
public sealed class EncodedObjectIO
{
    /// <summary>
    /// The numbers are the bytes on the wire, so changing one breaks the exchange with the servers.
    /// </summary>
    public enum ValueType : byte
    {
        /// <summary>
        /// Must stay 0: a default EncodedValue, or one made from a null reference, has this kind
        /// without setting it.
        /// </summary>
        Null = 0,
        String = 1,
        Long = 2,
        Integer = 3,
        BooleanFalse = 4,
        BooleanTrue = 5,
        Float = 6,
        Double = 7,
        Point = 8,
        Vector = 9,
        Quaternion = 10,
        Color = 11,
        Byte = 12,
        Short = 13,
        OID = 14,
        LinkedList = 20,
        List = 21,
        HashSet = 22,
        HashMap = 23,
        ByteArray = 24,
        TreeMap = 25,
        /// <summary>A boolean before it is written as one of the two above; never sent.</summary>
        Boolean = 44,
        /// <summary>An object of the scene, which only the client's own parts hand each other; never sent.</summary>
        SceneObject = 45,
    }

    /// <summary>Values in one message, those inside containers included: a byte on the wire can stand for a value of 32 in memory.</summary>
    public const int MaxValues = 1 << 18;

    /// <summary>How each type is written. A point has no entry: it can be read, but not written.</summary>
    internal static readonly FrozenDictionary<Type, ValueType> classToValueTypeMap = new Dictionary<Type, ValueType>
    {
        [typeof(string)] = ValueType.String,
        [typeof(long)] = ValueType.Long,
        [typeof(int)] = ValueType.Integer,
        [typeof(bool)] = ValueType.Boolean,
        [typeof(float)] = ValueType.Float,
        [typeof(double)] = ValueType.Double,
        [typeof(byte)] = ValueType.Byte,
        [typeof(short)] = ValueType.Short,
        [typeof(Vector3)] = ValueType.Vector,
        [typeof(Quaternion)] = ValueType.Quaternion,
        [typeof(Colour)] = ValueType.Color,
        [typeof(OID)] = ValueType.OID,
        [typeof(LinkedList<EncodedValue>)] = ValueType.LinkedList,
        [typeof(List<EncodedValue>)] = ValueType.List,
        [typeof(HashSet<EncodedValue>)] = ValueType.HashSet,
        [typeof(Dictionary<string, EncodedValue>)] = ValueType.HashMap,
        [typeof(byte[])] = ValueType.ByteArray,
        [typeof(SortedDictionary<string, EncodedValue>)] = ValueType.TreeMap,
    }.ToFrozenDictionary();

    /// <summary>
    /// Only the field that matches the constructor used is set; calling a method of the other
    /// direction fails on null.
    /// </summary>
    readonly SelvaneIncomingMessage incoming = null!;
    readonly SelvaneOutgoingMessage outgoing = null!;
    /// <summary>
    /// Containers open at this moment: Enter raises it and Leave lowers it, so siblings do not add
    /// up.
    /// </summary>
    int depth;
    /// <summary>
    /// Elements announced so far by all containers; it never goes down. A list of 3 lists with 2
    /// values each brings it to 3 + 2 + 2 + 2 = 9.
    /// </summary>
    int values;

    public EncodedObjectIO(SelvaneIncomingMessage incoming) => this.incoming = incoming;
    public EncodedObjectIO(SelvaneOutgoingMessage outgoing) => this.outgoing = outgoing;

    public void WriteEncodedObject(EncodedValue value)
    {
        // Null is a kind of its own, so the casts to reference types below cannot yield null.
        switch (value.Kind)
        {
            case ValueType.Null: outgoing.Write((byte)ValueType.Null); break;
            case ValueType.String: Tagged(value).Write((string)value!); break;
            case ValueType.Long: Tagged(value).Write((long)value); break;
            case ValueType.Integer: Tagged(value).Write((int)value); break;
            // A boolean has no payload: the kind byte alone carries it, 5 for true and 4 for
            // false.
            case ValueType.Boolean: outgoing.Write((byte)((bool)value ? ValueType.BooleanTrue : ValueType.BooleanFalse)); break;
            case ValueType.Float: Tagged(value).Write((float)value); break;
            case ValueType.Double: Tagged(value).Write((double)value); break;
            case ValueType.Vector: Tagged(value).Write((Vector3)value); break;
            case ValueType.Quaternion: Tagged(value).Write((Quaternion)value); break;
            case ValueType.Color: Tagged(value).Write((Colour)value); break;
            case ValueType.Byte: Tagged(value).Write((byte)value); break;
            case ValueType.Short: Tagged(value).Write((short)value); break;
            case ValueType.OID: Tagged(value).Write((OID)value!); break;
            case ValueType.LinkedList: WriteElements(value, (LinkedList<EncodedValue>)value!); break;
            case ValueType.List: WriteElements(value, (List<EncodedValue>)value!); break;
            case ValueType.HashSet: WriteElements(value, (HashSet<EncodedValue>)value!); break;
            // The map method writes no kind, so that it can serve bare maps too; the kind has to
            // go out first here.
            case ValueType.HashMap: Tagged(value); WritePropertyMap((Dictionary<string, EncodedValue>)value!); break;
            case ValueType.ByteArray: Tagged(value).Write((byte[])value!); break;
            case ValueType.TreeMap: Tagged(value); WriteSortedPropertyMap((SortedDictionary<string, EncodedValue>)value!); break;
            // Reached by kinds that cannot be sent, such as Point and SceneObject. Boxed is not
            // null here, since Null has its own case.
            default: throw new NotSupportedException(
                $"EncodedObjectIO.WriteEncodedObject: no support for object of class {value.Boxed!.GetType().Name}");
        }
    }

    public EncodedValue ReadEncodedObject()
    {
        // The kind byte is consumed here, and each case then reads just its payload.
        switch ((ValueType)incoming.ReadByte())
        {
            case ValueType.String: return incoming.ReadString();
            case ValueType.Long: return incoming.ReadInt64();
            case ValueType.Integer: return incoming.ReadInt32();
            case ValueType.BooleanFalse: return false;
            case ValueType.BooleanTrue: return true;
            case ValueType.Float: return incoming.ReadSingle();
            case ValueType.Double: return incoming.ReadDouble();
            case ValueType.Point: return incoming.ReadIntVector();
            case ValueType.Vector: return incoming.ReadVector();
            case ValueType.Quaternion: return incoming.ReadQuaternion();
            case ValueType.Color: return incoming.ReadColor();
            case ValueType.Byte: return incoming.ReadByte();
            case ValueType.Short: return incoming.ReadInt16();
            case ValueType.OID: return incoming.ReadOID();
            case ValueType.ByteArray: return incoming.ReadBytes();
            case ValueType.LinkedList:
                var linked = new LinkedList<EncodedValue>();
                // Enter runs once, as the loop starts. With a count of 0 nothing is read, but
                // Leave must still run to balance the depth.
                for (var left = Enter(); left > 0; left--) linked.AddLast(ReadEncodedObject());
                return Leave(linked);
            case ValueType.List:
                var count = Enter();
                // The count can serve as the capacity because Enter has already held it against
                // the limits.
                var list = new List<EncodedValue>(count);
                while (count-- > 0) list.Add(ReadEncodedObject());
                return Leave(list);
            case ValueType.HashSet:
                // Elements compare by EncodedValue.Equals: the integer 5 twice is refused, but
                // integer 5 and long 5 differ in kind, and two lists with equal contents are
                // distinct objects.
                var set = new HashSet<EncodedValue>();
                for (var left = Enter(); left > 0; left--)
                    if (!set.Add(ReadEncodedObject())) throw new InvalidDataException("A set holds the same element twice.");
                return Leave(set);
            case ValueType.HashMap: return ReadPropertyMap();
            case ValueType.TreeMap: return ReadSortedPropertyMap();
            // Null ends here, as does a byte without a case; both give the empty value and read
            // nothing more.
            default: return default;
        }
    }

    public void WritePropertyMap(Dictionary<string, EncodedValue>? map)
    {
        // A null map goes out as a count of 0, so it is read back as an empty map, not as null.
        outgoing.Write(map?.Count ?? 0);
        if (map is null) return;
        foreach (var (key, value) in map) WriteEntry(key, value);
    }

    public void WriteSortedPropertyMap(SortedDictionary<string, EncodedValue>? map)
    {
        outgoing.Write(map?.Count ?? 0);
        if (map is null) return;
        // Entries go out in the order of the map's own comparer; the reader sorts them anew by
        // ordinal comparison.
        foreach (var (key, value) in map) WriteEntry(key, value);
    }

    public Dictionary<string, EncodedValue> ReadPropertyMap()
    {
        var count = Enter();
        // In the loop below the index is evaluated before the right-hand side, so the key is read
        // before its value, as WriteEntry puts them. A repeated key keeps the last value.
        var map = new Dictionary<string, EncodedValue>(count);
        while (count-- > 0) map[incoming.ReadString()] = ReadEncodedObject();
        return Leave(map);
    }

    public SortedDictionary<string, EncodedValue> ReadSortedPropertyMap()
    {
        // Ordinal comparison keeps the order of keys independent of the machine's culture.
        var map = new SortedDictionary<string, EncodedValue>(StringComparer.Ordinal);
        for (var left = Enter(); left > 0; left--) map[incoming.ReadString()] = ReadEncodedObject();
        return Leave(map);
    }

    /// <summary>A value as one line of text, for the log.</summary>
    public static string FormatEncodedObject(EncodedValue value) => value.Boxed switch
    {
        null => "null",
        LinkedList<EncodedValue> linked => $"list[{Join(linked.Select(FormatEncodedObject))}]",
        List<EncodedValue> list => $"list[{Join(list.Select(FormatEncodedObject))}]",
        HashSet<EncodedValue> set => $"set[{Join(set.Select(FormatEncodedObject))}]",
        IEnumerable<KeyValuePair<string, EncodedValue>> map => $"map[{Join(map.Select(entry => $"{entry.Key}={FormatEncodedObject(entry.Value)}"))}]",
        byte[] bytes => $"{bytes.Length} bytes",
        _ => value.ToString(),
    };

    /// <summary>
    /// Drops empty texts only at the front: "", "a", "", "b" becomes "a,,b".
    /// </summary>
    static string Join(IEnumerable<string> items) => string.Join(",", items.SkipWhile(item => item.Length == 0));

    /// <summary>
    /// Writes the kind and returns the message, so that the payload can follow in the same
    /// expression; the receiver of a call is evaluated before its arguments.
    /// </summary>
    SelvaneOutgoingMessage Tagged(EncodedValue value)
    {
        outgoing.Write((byte)value.Kind);
        return outgoing;
    }

    void WriteElements(EncodedValue value, IReadOnlyCollection<EncodedValue> elements)
    {
        // The count precedes the elements because nothing marks the end of a container.
        Tagged(value).Write(elements.Count);
        foreach (var element in elements) WriteEncodedObject(element);
    }

    void WriteEntry(string key, EncodedValue value)
    {
        outgoing.Write(key);
        WriteEncodedObject(value);
    }

    /// <summary>Begins a container: the number of its elements, checked before memory is taken for them.</summary>
    int Enter()
    {
        // Only the elements directly inside this container; those nested deeper are counted when
        // their own containers begin.
        var count = incoming.ReadCount(1);
        // Checked before any element is read, which bounds the recursion of ReadEncodedObject. A
        // depth equal to MaxDepth is still allowed.
        if (++depth > SelvaneIncomingMessage.MaxDepth)
            throw new InvalidDataException($"Values are nested deeper than {SelvaneIncomingMessage.MaxDepth}.");
        // The total is tested, not this count alone, so many small containers meet the same limit
        // of 262144 as one large one.
        if ((values += count) > MaxValues) throw new InvalidDataException($"A message holds more than {MaxValues} values.");
        return count;
    }

    /// <summary>
    /// Ends what Enter began, and passes the container through so that a reader can return it
    /// directly. Each successful Enter needs exactly one Leave, or later containers would count as
    /// nested deeper than they are.
    /// </summary>
    T Leave<T>(T container)
    {
        depth--;
        return container;
    }
}
