namespace Vostrel.Engine;

/// <summary>What keeps stored settings from being read or written.</summary>
public enum StorageTrouble
{
    DiskFull,

    /// <summary>Another program holds the file.</summary>
    InUse,
    NotAllowed,
    Other,
}

/// <summary>The store can't be reached now. What it holds is as it was.</summary>
public sealed class StorageException(StorageTrouble trouble, Exception cause) : Exception(cause.Message, cause)
{
    public StorageTrouble Trouble => trouble;
}
