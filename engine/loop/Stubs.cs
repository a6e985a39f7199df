/*
 * Physics steps and resets do nothing here: both bodies are empty.
 */
namespace Zephra.Engine;
static class Physics { public static void Step() {} public static void Reset() {} }
