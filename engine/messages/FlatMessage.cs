using System.Reflection;
using Google.FlatBuffers;

namespace Zephra.Engine;

/// <summary>
/// Writes and reads records as FlatBuffers tables, without a schema compiler. The position of a record's parameter is the field's id, so a
/// single line declares a table.
/// <code>
/// record GetUsersReq(string[] Uids);
/// record GetUsersResp(UserSimpleInfo[] Users);
/// record UserSimpleInfo(string? Name);
///
/// byte[] request = FlatMessage.Write(new GetUsersReq(["ann", "bob"]));
/// var names = FlatMessage.Read&lt;GetUsersResp>(reply).Users.Select(user => user.Name);
/// </code>
/// Fields are texts, numbers (byte, ushort, int or long), 16-bit enums, bools, other records, and arrays of bytes, ushorts, texts or
/// records. Fields that are absent are read as null, 0, false or an empty array.
/// </summary>
public static class FlatMessage
{
    /// <summary>
    /// The highest number of characters, bytes and values in a message, all counted together. A small damaged message could otherwise refer
    /// to the same part again and again until the memory is full.
    /// </summary>
    const int MaxContent = 1_000_000;

    public static byte[] Write(object message)
    {
        var builder = new FlatBufferBuilder(256);
        builder.Finish(WriteTable(builder, message));
        return builder.SizedByteArray();
    }

    static int WriteTable(FlatBufferBuilder builder, object message)
    {
        var values = Fields(message.GetType()).Select(field => message.GetType().GetProperty(field.Name!)!.GetValue(message)).ToArray();
        // FlatBuffers needs the texts, arrays and tables that a table refers to before the table itself.
        var places = values.Select(value => WriteApart(builder, value)).ToArray();
        builder.StartTable(values.Length);
        for (int id = 0; id < values.Length; id++)
            switch (values[id])
            {
                case bool value: builder.AddBool(id, value, false); break;
                case byte value: builder.AddByte(id, value, 0); break;
                case ushort value: builder.AddUshort(id, value, 0); break;
                case int value: builder.AddInt(id, value, 0); break;
                case long value: builder.AddLong(id, value, 0); break;
                case Enum value: builder.AddShort(id, Convert.ToInt16(value), 0); break;
                case ValueType value: throw new NotSupportedException($"{value.GetType()} is no field yet");
                default: builder.AddOffset(id, places[id], 0); break;
            }
        return builder.EndTable();
    }

    static int WriteApart(FlatBufferBuilder builder, object? value)
    {
        switch (value)
        {
            case null or ValueType:
                return 0;
            case string text:
                return builder.CreateString(text).Value;
            case byte[] bytes:
                builder.StartVector(1, bytes.Length, 1);
                foreach (var item in bytes.Reverse()) builder.AddByte(item);
                return builder.EndVector().Value;
            case ushort[] numbers:
                builder.StartVector(2, numbers.Length, 2);
                foreach (var item in numbers.Reverse()) builder.AddUshort(item);
                return builder.EndVector().Value;
            case object[] items:
                var places = items.Select(item => WriteApart(builder, item)).ToArray();
                builder.StartVector(4, places.Length, 4);
                foreach (var place in places.Reverse()) builder.AddOffset(place);
                return builder.EndVector().Value;
            default:
                return WriteTable(builder, value);
        }
    }

    /// <summary>Reads a message. Throws an <see cref="InvalidDataException"/> if the bytes aren't a message of this type.</summary>
    public static T Read<T>(byte[] message)
    {
        try
        {
            var buffer = new ByteBuffer(message);
            int left = MaxContent;
            return (T)ReadTable(typeof(T), new(buffer.GetInt(0), buffer), ref left);
        }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException or OverflowException)
        {
            throw new InvalidDataException($"This is no {typeof(T).Name}", e);
        }
    }

    static object ReadTable(Type type, Table table, ref int left)
    {
        var fields = Fields(type);
        var values = new object?[fields.Length];
        for (int id = 0; id < values.Length; id++)
        {
            int offset = table.__offset(4 + 2 * id);
            values[id] = offset == 0 ? Absent(fields[id].ParameterType)
                : ReadValue(fields[id].ParameterType, table.bb_pos + offset, table.bb, ref left);
        }
        return Activator.CreateInstance(type, values)!;
    }

    /// <summary>Returns a message in which every field is absent.</summary>
    public static T Empty<T>() =>
        (T)Activator.CreateInstance(typeof(T), [.. Fields(typeof(T)).Select(field => Absent(field.ParameterType))])!;

    static object? Absent(Type type) =>
        type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0) : type.IsValueType ? Activator.CreateInstance(type) : null;

    static object ReadValue(Type type, int at, ByteBuffer buffer, ref int left)
    {
        Consume(1, ref left);
        if (type == typeof(bool)) return buffer.Get(at) != 0;
        if (type == typeof(byte)) return buffer.Get(at);
        if (type == typeof(ushort)) return buffer.GetUshort(at);
        if (type == typeof(int)) return buffer.GetInt(at);
        if (type == typeof(long)) return buffer.GetLong(at);
        if (type.IsEnum) return Enum.ToObject(type, buffer.GetShort(at));
        int place = at + buffer.GetInt(at);
        if (type != typeof(string) && !type.IsArray) return ReadTable(type, new(place, buffer), ref left);

        int count = buffer.GetInt(place);
        Consume(count, ref left);
        if (type == typeof(string)) return buffer.GetStringUTF8(place + 4, count);
        if (type == typeof(byte[])) return buffer.ToArray<byte>(place + 4, count);
        var item = type.GetElementType()!;
        var items = Array.CreateInstance(item, count);
        int size = item == typeof(ushort) ? 2 : 4;
        for (int i = 0; i < count; i++) items.SetValue(ReadValue(item, place + 4 + i * size, buffer, ref left), i);
        return items;
    }

    static void Consume(int amount, ref int left)
    {
        if (amount < 0 || amount > left) throw new ArgumentException("It has too much in it");
        left -= amount;
    }

    static ParameterInfo[] Fields(Type type) => type.GetConstructors()[0].GetParameters();
}
