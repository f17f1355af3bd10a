namespace Vostrel.Engine;

/// <summary>What keeps stored settings from being read or written.</summary>
public enum StorageError
{
    DiskFull,

    /// <summary>Another program holds the file.</summary>
    InUse,
    NotAllowed,
    Other,
}

/// <summary>The stored settings can't be read or written now. What is already stored stays as it was.</summary>
public sealed class StorageException(StorageError error, Exception cause) : Exception(cause.Message, cause)
{
    public StorageError Error => error;
}
