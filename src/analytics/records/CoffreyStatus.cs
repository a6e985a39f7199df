namespace Zephra;

/// How goods change hands.
public enum CoffreyStatus { USE = 1, EARN, EARN_AD, EARN_IAP, BUY }
