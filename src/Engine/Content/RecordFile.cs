using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Diya;

/// <summary>Marks a property that a <see cref="RecordFile"/> leaves out.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class MemoryOnlyAttribute : Attribute;

/// <summary>
/// Keeps a plain record, with all records, lists and tables in it, in a file of its own. Nothing but the types that the caller names comes
/// out of the file. One that is damaged, cut short or written when the records still had other properties is refused whole.
/// </summary>
public static class RecordFile
{
    const int Magic = 0x32434552; // "REC2"
    const int HeadLength = 4 + SHA256.HashSizeInBytes;

    public static void Save<T>(string path, T record)
    {
        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content, Encoding.UTF8, leaveOpen: true)) RecordForm<T>.Own.Write(writer, record);
        var bytes = content.GetBuffer().AsMemory(0, (int)content.Length);
        Files.Replace(path, stream =>
        {
            stream.Write(BitConverter.GetBytes(Magic));
            stream.Write(Seal<T>(bytes.Span));
            stream.Write(bytes.Span);
        });
    }

    /// <summary>Throws an <see cref="InvalidDataException"/> when the file holds no such record.</summary>
    public static T Load<T>(string path)
    {
        var file = File.ReadAllBytes(path);
        if (file.Length < HeadLength || BitConverter.ToInt32(file) != Magic
            || !Seal<T>(file.AsSpan(HeadLength)).AsSpan().SequenceEqual(file.AsSpan(4, SHA256.HashSizeInBytes)))
            throw new InvalidDataException($"\"{Path.GetFileName(path)}\" is damaged, or holds no {typeof(T).Name} of this version.");
        return RecordForm<T>.Own.Read(new(file, HeadLength), default!);
    }

    /// <summary>A digest of the content together with the names and types of everything that it should hold.</summary>
    static byte[] Seal<T>(ReadOnlySpan<byte> content)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        digest.AppendData(Encoding.UTF8.GetBytes(Describe(typeof(T), [])));
        digest.AppendData(content);
        return digest.GetHashAndReset();
    }

    static string Describe(Type type, HashSet<Type> known)
    {
        if (type.IsGenericType) return $"{type.Name}<{string.Join(',', type.GetGenericArguments().Select(part => Describe(part, known)))}>";
        if (type.Namespace == nameof(System) || type.IsEnum || !known.Add(type)) return type.Name;
        return $"{type.Name}{{{string.Join(',', PropertiesOf(type).Select(property => $"{property.Name}:{Describe(property.PropertyType, known)}"))}}}";
    }

    internal static IEnumerable<PropertyInfo> PropertiesOf(Type type) =>
        type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(static property =>
            property.CanWrite && !property.IsDefined(typeof(MemoryOnlyAttribute))).OrderBy(static property => property.MetadataToken);
}
