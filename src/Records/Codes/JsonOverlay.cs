using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quillmoor.Records;

/// <summary>
/// Converts records to JSON and back. The public fields of a record are its members, named like the JSON keys; properties are ignored.
/// Reading merges the JSON into an existing record: members named by a key are replaced, nested records are merged in the same way, arrays
/// and lists are replaced as a whole, and everything else keeps its value.
/// </summary>
public static class JsonOverlay
{
    private static readonly JsonSerializerSettings Settings = new()
    {
        ContractResolver = new FieldResolver(),
        Culture = CultureInfo.InvariantCulture,
        DateParseHandling = DateParseHandling.None
    };

    /// <summary>Merges a JSON object into the record. An empty text or array or null, the server's "nothing", changes nothing.</summary>
    public static void Apply(string? json, object record)
    {
        if (!string.IsNullOrWhiteSpace(json) && json.Trim() is not ("[]" or "null"))
        {
            JsonConvert.PopulateObject(json, record, Settings);
        }
    }

    public static T Read<T>(string? json) where T : new()
    {
        var record = new T();
        Apply(json, record);
        return record;
    }

    /// <summary>Writes records, or lists, arrays and dictionaries of them.</summary>
    public static string Write(object value) => JsonConvert.SerializeObject(value, Settings);

    /// <summary>Reads null as an empty string for members that can't be null.</summary>
    private sealed class TextConverter : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type objectType) => objectType == typeof(string);

        public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
        {
            if (reader.TokenType is JsonToken.StartObject or JsonToken.StartArray)
            {
                reader.Skip();
                return existingValue ?? "";
            }

            return Convert.ToString(reader.Value, CultureInfo.InvariantCulture) ?? "";
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>Lets an empty array or text, the server's "nothing", leave a nested record as it is.</summary>
    private sealed class RecordConverter : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type objectType) => true;

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
        {
            switch (reader.TokenType)
            {
                case JsonToken.Null:
                    return null;
                case JsonToken.String when reader.Value is "":
                    return existingValue;
                case JsonToken.StartArray:
                    return reader.Read() && reader.TokenType == JsonToken.EndArray
                        ? existingValue
                        : throw new JsonSerializationException($"An array in place of {objectType.Name}.");
                default:
                    var record = existingValue ?? Activator.CreateInstance(objectType)!;
                    serializer.Populate(reader, record);
                    return record;
            }
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }

    private sealed class FieldResolver : DefaultContractResolver
    {
        private readonly NullabilityInfoContext _nullability = new();

        protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
            [.. objectType.GetFields(BindingFlags.Public | BindingFlags.Instance)];

        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            var type = property.PropertyType!;
            if (type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type))
            {
                property.ObjectCreationHandling = ObjectCreationHandling.Replace;
            }
            else if (type.IsClass && type != typeof(string))
            {
                property.Converter = new RecordConverter();
            }

            if (!MayBeNull((FieldInfo)member))
            {
                property.NullValueHandling = type == typeof(string) ? NullValueHandling.Include : NullValueHandling.Ignore;
                property.Converter = type == typeof(string) ? new TextConverter() : property.Converter;
            }

            return property;
        }

        private bool MayBeNull(FieldInfo field)
        {
            // The context's cache isn't thread-safe, and the server reads records on many threads.
            lock (_nullability)
            {
                return _nullability.Create(field).WriteState == NullabilityState.Nullable;
            }
        }
    }
}
