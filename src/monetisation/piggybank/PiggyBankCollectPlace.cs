namespace Zephra;

/// <summary>The kind of level that stars come from; each fills the bank at its own rate.</summary>
public enum PiggyBankCollectPlace { Normal, Hard, SuperHard, GoldenCup, ExtremeLevel }
