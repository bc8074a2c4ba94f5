@dotnet run --project "%~dp0src\Desktop" -c Release -- %*
