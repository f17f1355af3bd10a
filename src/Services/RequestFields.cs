using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.Extensions.Primitives;

namespace Vostrel.Services;

/// <summary>The fields of a query or form, validated when they are read.</summary>
internal sealed class RequestFields(Func<string, StringValues> read, string? key, IPAddress? address)
{
    private const int MaxIdLength = 128;
    private const int MaxTextLength = 4096;

    /// <param name="device">The field that names the device; null where none does.</param>
    public Caller Caller(string user = "uid", string? device = "udi") =>
        new(Id(user), device == null ? null : Id(device), key, address);

    public string Id(string name) => Text(name, MaxIdLength);

    public string Text(string name) => Text(name, MaxTextLength);

    public T Record<T>(string name, JsonTypeInfo<T> type) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize(Only(name), type) ?? throw RequestException.BadRequest(name);
        }
        catch (JsonException)
        {
            throw RequestException.BadRequest(name);
        }
    }

    private string Text(string name, int maxLength)
    {
        var text = Only(name);
        return text.Length <= maxLength && !text.Any(char.IsControl) ? text : throw RequestException.BadRequest(name);
    }

    private string Only(string name) =>
        read(name) is [{ Length: > 0 } text] ? text : throw RequestException.BadRequest(name);
}
