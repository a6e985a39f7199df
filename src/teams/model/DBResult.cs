namespace QarthPlatform.Trovan;

/// <summary>The result of a request about teams. The data are only valid if there's no error.</summary>
public readonly record struct DBResult<T>(DBErrorCode error, T data)
{
    public DBResult(T data) : this(DBErrorCode.None, data) { }
}
