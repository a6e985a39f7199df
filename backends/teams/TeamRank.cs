/*
 * Ranks members from lowest to highest; permission checks compare them by this order.
 */
namespace Zephra.Backends;

enum TeamRank { None, Member, CoLeader, Leader }
