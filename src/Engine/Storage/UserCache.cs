namespace Engine;

/// <summary>What the scripts in tools fetch once for each user: fonts and signs.</summary>
public static class UserCache
{
    public static string Folder
    {
        get
        {
            var caches = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
            if (string.IsNullOrEmpty(caches))
            {
                caches = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache");
            }
            return Path.Combine(caches, "meadowguard");
        }
    }
}
