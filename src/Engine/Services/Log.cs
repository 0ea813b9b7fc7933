namespace Musette.Engine;

/// <summary>The debug log: free text, an entry at a time.</summary>
public interface ILog
{
    void Write(string line);
}

public static class Logging
{
    extension(ILog log)
    {
        /// <summary>One entry: a line to search for, and under it the exception with its type, causes and stack.</summary>
        public void Error(string operation, Exception failure) =>
            log.Write($"Error en {operation}: {failure.Message}{Environment.NewLine}{failure}");

        /// <summary>Runs work whose failure goes on to the caller, after a line that says what went wrong with it.</summary>
        public void OnFailure(string words, Action work)
        {
            try
            {
                work();
            }
            catch (Exception failure)
            {
                log.Write($"{words}: {failure.Message}");
                throw;
            }
        }

        /// <summary>Runs work that the game can go on without, and logs its failure.</summary>
        public bool Try(string operation, Action work)
        {
            try
            {
                work();
                return true;
            }
            catch (Exception failure)
            {
                log.Error(operation, failure);
                return false;
            }
        }
    }
}
