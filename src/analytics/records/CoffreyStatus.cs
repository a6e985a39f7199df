namespace Zephra;

/// <summary>How the player got or used an item.</summary>
public enum CoffreyStatus { USE = 1, EARN, EARN_AD, EARN_IAP, BUY }
