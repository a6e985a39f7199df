namespace Zephra;

/// <summary>The logo and the name of a social network.</summary>
static class SocialMark
{
    public static string IconOf(LoginBridge.TYPE type) => type == LoginBridge.TYPE.FACEBOOK ? "icon_social_friends" : "icon_social_mail";

    public static string NameOf(LoginBridge.TYPE type) => type == LoginBridge.TYPE.FACEBOOK ? "Facebook" : "Google";
}
