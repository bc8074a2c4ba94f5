@echo off
rem   test          all tests
rem   test NAME     those with NAME in their name
rem   test WORLD    that world's, with the blanket tests of its package: test fire-station
setlocal
set "name=%~1"
if not defined name goto all

rem With a world go the quick checks of the whole town, which any package can break.
set "filter=FullyQualifiedName~%name:-=%|Package=%name%"
if exist "%~dp0content\%name%\" set "filter=%filter%|Package=any"
dotnet test "%~dp0tests" -c Release --filter "%filter%" -- RunConfiguration.TreatNoTestsAsError=true
exit /b %errorlevel%

:all
dotnet test "%~dp0tests" -c Release
