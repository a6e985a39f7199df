namespace Zephra;

/// <summary>The kinds of levels in which stars are won. Each kind has its own number of rubies per star.</summary>
public enum PiggyBankCollectPlace { Normal, Hard, SuperHard, GoldenCup, ExtremeLevel }
