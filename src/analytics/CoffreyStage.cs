namespace Zephra;

/// The level that business records speak of.
public static class CoffreyStage
{
    public static void SetStageName(string name) => Profile.LastStageName = name;
}
