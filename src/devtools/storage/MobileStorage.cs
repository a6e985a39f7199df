namespace Zephra;

/// <summary>Carries level files from one place to another.</summary>
public static class MobileStorage
{
    /// <summary>All files with that extension, such as ".txt", and the folders they lie in. What is there already is replaced.</summary>
    public static void CopyFolder(string sourceFolder, string destFolder, string extension)
    {
        Directory.CreateDirectory(destFolder);
        foreach (string source in Directory.GetFiles(sourceFolder).Where(file => Path.GetExtension(file) == extension))
        {
            string destination = Path.Join(destFolder, Path.GetFileName(source));
            Debugger.Warning($"Storage : {(File.Exists(destination) ? "Overwrite" : "Copy")}({source}) , ({destination})");
            File.Copy(source, destination, overwrite: true);
        }
        foreach (string folder in Directory.GetDirectories(sourceFolder))
            CopyFolder(folder, Path.Join(destFolder, Path.GetFileName(folder)), extension);
    }
}
