# What ./play, ./test and ./package need before they can run. Sourced by each, with $root set to the repository.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() { echo "wuvi: $*" >&2; exit 1; }

# With what the build has said. Without internet that is dozens of lines, which all say the same.
fail_to_build() {
  [[ $1 != *NU1301* ]] || { grep -m1 NU1301 <<<"$1" >&2; fail "the libraries that it needs cannot be fetched: is there no internet?"; }
  echo "$1" >&2
  fail "the build failed"
}

command -v dotnet >/dev/null || fail "the .NET 10 SDK is needed, and there is no \"dotnet\" on the PATH"

# Installs those of the Debian packages that are missing. Other systems are left to their owners.
need_packages() {
  command -v dpkg-query >/dev/null || return 0
  local package missing=() as_root=()
  local installed=" $(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "$@" 2>/dev/null | sed -n 's/^installed //p' | tr '\n' ' ')"
  for package in "$@"; do [[ $installed == *" $package "* ]] || missing+=("$package"); done
  [ ${#missing[@]} -gt 0 ] || return 0

  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null && { sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v; }; } \
      || fail "these packages are needed, and I have no rights to install them: ${missing[*]}"
    as_root=(sudo)
  fi
  echo "wuvi: installing ${missing[*]}" >&2
  "${as_root[@]}" apt-get update -qq >/dev/null || true
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null \
    || fail "these packages are needed, and could not be installed: ${missing[*]}"
}

graphics_packages=(libgl1 libglx-mesa0 libgl1-mesa-dri libxext6 libxcursor1 libxi6 libxrandr2)

has_no_display() { [ "$(uname)" = Linux ] && [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# A screen without a monitor, on a free display number. It ends by itself when the shell, or the program that took its place, has.
start_virtual_screen() {
  need_packages xvfb "${graphics_packages[@]}"
  command -v Xvfb >/dev/null || fail "Xvfb and Mesa are needed for a virtual screen"
  local number owner=$$
  read -r number < <(
    Xvfb -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp -noreset 2>/dev/null &
    exec >/dev/null 2>&1
    tail --pid="$owner" -s 0.2 -f /dev/null
    kill $!
  ) || fail "the virtual screen did not start"
  export DISPLAY=":$number"
}
