namespace Zephra;

/// What the player owns. The shop isn't open yet, so nothing is kept.
public static class Wallet
{
    public static void Gain(string id, int count, string source) { }
    public static void Save() { }
}
