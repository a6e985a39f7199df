using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Zephra;

/// Sorts installations into groups, always the same way.
public static class UserUniqueIndex
{
    static readonly byte[] hashedVid = MD5.HashData(Encoding.ASCII.GetBytes(Profile.VID));

    /// 0 to max - 1.
    public static int GetUniqueIndex(int max) => (int)(Math.Abs((long)BinaryPrimitives.ReadInt32LittleEndian(hashedVid)) % max);
}
