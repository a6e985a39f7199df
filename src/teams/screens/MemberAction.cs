/*
 * Lists what can be done with a member; the names also label the buttons.
 */
namespace QarthPlatform.Trovan.Kit;

enum MemberAction { Kick, Promote, Demote }
