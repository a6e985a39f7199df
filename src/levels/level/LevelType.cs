/*
 * Grades levels; level data stores the numbers, so keep the order.
 */
namespace Zephra;

public enum LevelType
{
    NORMAL,
    HARD,
    SUPERHARD,
}
