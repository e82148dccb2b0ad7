/** Managers, or stand-ins with some of their members. A name that the real manager lacks does not compile. */
type StandIns = {
  readonly [Name in keyof Modules]?: { readonly [Member in keyof NonNullable<Modules[Name]>]?: unknown };
};

/** Fills the registry for a test of a package below the game. The game's own tests use `openClient`. */
export function setManagers(managers: StandIns): void {
  for (const [name, manager] of Object.entries(managers)) Reflect.set(m, name, manager);
}

const nothing = (): undefined => undefined;

/** Stand-ins for the features that the 3D world reads, for a player with no special outfit and default settings. */
export const plainFeatures = (): StandIns => ({
  setting_m: { onShadow: true },
  epithet: {},
  fashion_m: { getFashion: nothing, getFootPrint: nothing },
  gene_m: { getGeneInjectionEffectID: nothing, getGeneUnlockID: nothing },
  battle_m: { blackScreenPreloadRess: [], close_cameraAround: nothing },
  story_m: { getResList: async () => [] },
  main_m: { hideMainView: nothing },
  common_popUp_m: { hideBossInfoDialog: nothing },
  ecsCtrl: { getCurScene: nothing },
  ueMgr: { removeAll: nothing },
});
