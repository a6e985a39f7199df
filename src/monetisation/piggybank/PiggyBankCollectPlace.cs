namespace Zephra;

/// The kind of level that stars come from; each fills the bank at its own rate.
public enum PiggyBankCollectPlace { Normal, Hard, SuperHard, GoldenCup, ExtremeLevel }
