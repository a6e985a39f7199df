using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Zephra;

/// <summary>Sorts installations into groups for A/B tests. An installation always stays in its group.</summary>
public static class UserUniqueIndex
{
    static readonly byte[] hashedVid = MD5.HashData(Encoding.ASCII.GetBytes(Profile.VID));

    /// <summary>Returns the number of the group, from 0 to max - 1.</summary>
    public static int GetUniqueIndex(int max) => (int)(Math.Abs((long)BinaryPrimitives.ReadInt32LittleEndian(hashedVid)) % max);
}
