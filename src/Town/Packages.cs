[assembly: Packages(ownCodeIn: "Worlds", sharedSoundsIn: ["sounds", "kit"])]
