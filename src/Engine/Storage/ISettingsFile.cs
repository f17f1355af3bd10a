namespace Vostrel.Engine;

/// <summary>
/// Where stored settings live between runs. Called from one thread at a time.
/// Failures are thrown as <see cref="StorageException"/>.
/// </summary>
public interface ISettingsFile : IDisposable
{
    /// <summary>Everything stored, as int, float or string values.</summary>
    IReadOnlyDictionary<string, object> Load();

    /// <summary>Writes all changes or none of them. A null value removes its key.</summary>
    void Commit(IReadOnlyDictionary<string, object?> changes);
}
