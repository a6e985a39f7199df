namespace QarthModule.TeamRef;

/// What the functions behind the entry say.
enum ErrorCode : short { None, NotExistFunction = 203, InappropriateParameter = 204, NotExistUserID = 306 }
