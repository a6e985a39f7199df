namespace Zephra;

/// <summary>Finds the next and the previous member of an enumeration.</summary>
public static class EnumExtension
{
    public static T NextOrFirst<T>(this T member) where T : struct, Enum => Enum.GetValues<T>().NextOrFirst(member);
    public static T PrevOrLast<T>(this T member) where T : struct, Enum => Enum.GetValues<T>().PrevOrLast(member);
}
