namespace QarthModule.TeamRef;

/// <summary>What an operation brought. The data mean something only without an error.</summary>
public readonly record struct DBResult<T>(DBErrorCode error, T data)
{
    public DBResult(T data) : this(DBErrorCode.None, data) { }
}
