namespace Zephra;

/// <summary>How goods change hands.</summary>
public enum CoffreyStatus { USE = 1, EARN, EARN_AD, EARN_IAP, BUY }
