namespace Zephra;

/// For developers: into a rush, and how far the streak has come in it.
static class MedalRushCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Medal Rush",
        ("Start", Start),
        ("One more medal", () => Travel.Change(MedalRushManager.IncreaseMedalCount)),
        ("No medals", () => Travel.Change(MedalRushManager.ResetMedalCount)),
        ("To the end", () => Travel.By(MedalRushManager.GetRemainTime() - TimeSpan.FromMinutes(1))));

    static void Start()
    {
        Travel.Change(MedalRushManager.CheatStart);
        Travel.StartAnew();
    }
}
