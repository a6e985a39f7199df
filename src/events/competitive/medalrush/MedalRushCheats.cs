/*
 * Adds developer buttons that start a rush with a chosen streak, change the streak, or travel in
 * time by what remains.
 */
namespace Zephra;

/// <summary>For developers: starts a rush, and sets the player's medals in it.</summary>
static class MedalRushCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Medal Rush",
        ("Activate Medal Rush : Bronze", () => Start(1)),
        ("Activate Medal Rush : Silver", () => Start(2)),
        ("Activate Medal Rush : Gold", () => Start(3)),
        ("One more medal", () => Travel.Change(MedalRushManager.IncreaseMedalCount)),
        ("No medals", () => Travel.Change(MedalRushManager.ResetMedalCount)),
        ("To the end", () => Travel.ToEnd(MedalRushManager.GetRemainTime(), TimeSpan.FromMinutes(-1))));

    static void Start(int medals)
    {
        Travel.Change(() =>
        {
            // This comes first because it makes a new rush current and zeroes its count; medals
            // set earlier would go to the previous rush.
            MedalRushManager.CheatStart();
            MedalRushManager.MedalRushCount = medals;
        });
        Travel.StartAnew();
    }
}
