using System.Reflection;
using System.Runtime.CompilerServices;

namespace Diya;

/// <summary>How values of one type stand in a <see cref="RecordFile"/>.</summary>
sealed record RecordForm<T>(Action<BinaryWriter, T> Write, Func<BinaryReader, T> Read)
{
    public static RecordForm<T> Own { get; } = (RecordForm<T>)RecordForms.Make(typeof(T));
}

static class RecordForms
{
    public static object Make(Type type)
    {
        if (type == typeof(int)) return new RecordForm<int>(static (writer, value) => writer.Write(value), static reader => reader.ReadInt32());
        if (type == typeof(long)) return new RecordForm<long>(static (writer, value) => writer.Write(value), static reader => reader.ReadInt64());
        if (type == typeof(float)) return new RecordForm<float>(static (writer, value) => writer.Write(value), static reader => reader.ReadSingle());
        if (type == typeof(bool)) return new RecordForm<bool>(static (writer, value) => writer.Write(value), static reader => reader.ReadBoolean());
        if (type == typeof(string)) return new RecordForm<string?>(WriteText, static reader => reader.ReadBoolean() ? reader.ReadString() : null);
        if (type.IsEnum) return Call(nameof(Enum), [], type);
        if (!type.IsGenericType) return Call(nameof(Record), [], type);
        return type.GetGenericTypeDefinition() == typeof(List<>) ? Call(nameof(List), [], type.GetGenericArguments())
            : type.GetGenericTypeDefinition() == typeof(Dictionary<,>) ? Call(nameof(Table), [], type.GetGenericArguments())
            : throw new NotSupportedException($"A record cannot hold a {type}.");
    }

    static object Call(string maker, object[] arguments, params Type[] types) =>
        typeof(RecordForms).GetMethod(maker, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(types).Invoke(null, arguments)!;

    static void WriteText(BinaryWriter writer, string? text)
    {
        writer.Write(text is not null);
        if (text is not null) writer.Write(text);
    }

    static RecordForm<T> Enum<T>() where T : struct, Enum => new(static (writer, value) => writer.Write(Unsafe.As<T, int>(ref value)), static reader =>
    {
        var number = reader.ReadInt32();
        return Unsafe.As<int, T>(ref number);
    });

    static RecordForm<List<T>> List<T>()
    {
        var element = RecordForm<T>.Own;
        return new((writer, list) =>
        {
            writer.Write(list.Count);
            foreach (var value in list) element.Write(writer, value);
        }, reader =>
        {
            var count = reader.ReadInt32();
            var list = new List<T>(count);
            while (count-- > 0) list.Add(element.Read(reader));
            return list;
        });
    }

    static RecordForm<Dictionary<TKey, TValue>> Table<TKey, TValue>() where TKey : notnull
    {
        var (key, value) = (RecordForm<TKey>.Own, RecordForm<TValue>.Own);
        return new((writer, table) =>
        {
            writer.Write(table.Count);
            foreach (var entry in table)
            {
                key.Write(writer, entry.Key);
                value.Write(writer, entry.Value);
            }
        }, reader =>
        {
            var count = reader.ReadInt32();
            var table = new Dictionary<TKey, TValue>(count);
            while (count-- > 0) table.Add(key.Read(reader), value.Read(reader));
            return table;
        });
    }

    static RecordForm<T> Record<T>() where T : new()
    {
        Member<T>[] members = [.. RecordFile.PropertiesOf(typeof(T)).Select(static property => (Member<T>)Call(nameof(Property), [property], typeof(T), property.PropertyType))];
        return new((writer, record) =>
        {
            foreach (var member in members) member.Write(writer, record);
        }, reader =>
        {
            var record = new T();
            foreach (var member in members) member.Read(reader, record);
            return record;
        });
    }

    static Member<T> Property<T, TValue>(PropertyInfo property)
    {
        var form = RecordForm<TValue>.Own;
        var get = property.GetMethod!.CreateDelegate<Func<T, TValue>>();
        var set = property.SetMethod!.CreateDelegate<Action<T, TValue>>();
        return new((writer, record) => form.Write(writer, get(record)), (reader, record) => set(record, form.Read(reader)));
    }

    sealed record Member<T>(Action<BinaryWriter, T> Write, Action<BinaryReader, T> Read);
}
