@dotnet test "%~dp0tests" -c Release %*
