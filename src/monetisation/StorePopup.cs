namespace Zephra;

/// The shop. It isn't open yet, and says so.
public sealed class StorePopup() : NoticePopup("The shop isn't open yet.");
