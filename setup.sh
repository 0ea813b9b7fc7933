# Shared by ./play, ./online and ./test: makes sure of the tools, installs missing system packages where it may.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() {
  echo "$1" >&2
  exit 1
}

dotnet --list-sdks 2>/dev/null | grep -qE '^[1-9][0-9]+\.' ||
  fail "Musette needs the .NET 10 SDK: install it (Microsoft's package dotnet-sdk-10.0) and run this again."

# Installs those of the named Debian packages that are missing. Other systems are left alone.
need() {
  command -v dpkg-query >/dev/null || return 0
  local missing=() package as_root=()
  for package in "$@"; do
    dpkg-query -W -f '${Status}\n' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return 0
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null && { [ -t 0 ] || sudo -n true 2>/dev/null; } ||
      fail "Some system packages are missing: as root, run 'apt-get install ${missing[*]}', then run this again."
    as_root=(sudo)
  fi
  echo "Installing ${missing[*]}"
  "${as_root[@]}" apt-get update -qq || true
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
    fail "Could not install ${missing[*]}: install them yourself and run this again."
}

window_packages=(libgl1 libgl1-mesa-dri libglx-mesa0 libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2)

# Silent unless it fails.
build() {
  local said
  said=$(dotnet build "$1" --configuration Release --verbosity quiet) || { echo "$said"; return 1; }
}
