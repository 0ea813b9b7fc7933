# Shared by ./play, ./online, ./test and ./publish: goes to their folder, makes sure of the tools, installs missing packages where it may.

# A relative folder is meant from where the player stands.
for home in MUSETTE_HOME MUSETTE_ONLINE_HOME; do
  [[ ${!home:-/} == /* ]] || export "$home=$PWD/${!home}"
done
cd "$(dirname "${BASH_SOURCE[0]}")"

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() {
  echo "$1" >&2
  exit 1
}

dotnet --list-sdks 2>/dev/null | grep -qE '^[1-9][0-9]+\.' ||
  fail "Musette needs the .NET SDK, 10 or newer: install it (Microsoft's package dotnet-sdk-10.0) and run this again."

# Runs a command once those of other starts have ended: two would install the same packages and write the same files.
# What a command leaves running must not keep the lock.
in_turn() {
  mkdir -p artifacts
  (
    ! command -v flock >/dev/null || flock 9
    "$@" 9>&-
  ) 9>artifacts/turn.lock
}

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
  in_turn "${as_root[@]}" apt-get update -qq || true
  in_turn "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
    fail "Could not install ${missing[*]}: install them yourself and run this again."
}

window_packages=(libgl1 libgl1-mesa-dri libglx-mesa0 libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2)

# Silent unless it fails.
build() {
  local said
  [ -e artifacts/worlds/DefaultF.DB ] || echo "The first build takes a moment."
  said=$(in_turn dotnet build "$1" --configuration Release --verbosity quiet) || { echo "$said"; return 1; }
}
