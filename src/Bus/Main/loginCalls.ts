/*
 * Runs lists of argument-free manager methods at two points of the login, with one loop for both.
 * The types derive the allowed pairs from the global `Modules`, so a misspelt entry is a compile
 * error, while `callManagers` looks each method up again when it runs. The place in a list decides
 * when a call is made: `role_m.onCreateRole` comes before `role_m.initModule`.
 */
import { guarded } from '#engine';
import { managerOf, methodOf } from '#src/framework/app/managers';

/** A manager's registry name and one of its methods. */
type ManagerCall = {
  /**
   * Makes one pair type per manager and joins them into a union, which ties a method to its own
   * manager: `['bag_m', 'listenTaps']` compiles only if `bag_m` has that method. `-?` keeps
   * undefined out of the union when a manager is optional.
   */
  [Name in keyof Modules]-?: readonly [manager: Name, method: MethodOf<NonNullable<Modules[Name]>>];
}[keyof Modules];

/**
 * Keeps methods that can be called without arguments, since the loop passes none; one with a
 * required parameter becomes `never` and drops out. `& string` removes symbol keys, so the name
 * fits into the log text.
 */
type MethodOf<Manager> = {
  [Key in keyof Manager]-?: NonNullable<Manager[Key]> extends () => unknown ? Key : never;
}[keyof Manager] &
  string;

/** Listeners that must be registered before the server sends its first push. */
export const beforeLoginCalls: readonly ManagerCall[] = [
  ['main_m', 'initModule'],
  ['YMain', 'listenCurrencyChange'],
  ['role_m', 'onReciveRoleAttrChange'],
  ['role_m', 'onCreateRole'],
  ['YMain', '_listenPowerChange'],
  ['YMain', 'listenDismissal'],
  ['YMain', 'listenEndings'],
  ['YMain', 'watchRelease'],
  ['YMain', 'listenTaps'],
  ['role_m', 'initModule'],
  ['equip_m', 'initModule'],
  ['bag_m', 'initModule'],
  ['gene_m', 'doBeforeLogin'],
  ['task_m', 'initModule'],
  ['dungons', 'receive_Disconnect'],
  ['epithet', 'receive_NewEpithet'],
  ['active_m', 'onMonitor'],
  ['YMain', 'ListenChat'],
  ['YMain', 'ListenHistoryChat'],
  ['Mall_m', 'ListenGetCanOpenShop'],
  ['battle_m', 'ListenHangUpExp'],
  ['wboss_m', 'WBRelifeListen'],
  ['wboss_m', 'onReLinkWB'],
  ['percopy_m', 'pBossRefight'],
  ['RadJungle_m', 'reRadSafeZone'],
  ['neutral_m', 'relinkNeutralBoss'],
  ['guild_m', 'reGuildBossFight'],
  ['arena_m', 'reConnectArenaFight'],
  ['teamtrial_m', 'initModule'],
  ['blood_m', 'initModule'],
  ['team_m', 'beforeLoginInit'],
  ['dungeons_exp_m', 'initModule'],
  ['arena_m', 'initModule'],
  ['nature_m', 'initModule'],
  ['fatigue', 'init'],
  ['barrier', 'init'],
  ['fashion_m', 'initModule'],
  ['boosterArmor_m', 'initModule'],
  ['groupPvp', 'init'],
  ['military', 'init'],
  ['rank_m', 'initModule'],
];

/** Calls that start the features once the player has logged in. */
export const afterLoginCalls: readonly ManagerCall[] = [
  ['bag_m', 'initBagNumMap'],
  ['gene_m', 'doAfterLogin'],
  ['percopy_m', 'ifRoleCostDot'],
  ['RadJungle_m', 'RadJungleBossMapInit'],
  ['email_m', 'initModule'],
  ['email_m', 'checkIsHasUnreadEmail'],
  ['ride_m', 'checkRideRedDot'],
  ['neutral_m', 'receiveBossRebirth'],
  ['RadJungle_m', 'getEntryNum'],
  ['gm_m', 'initModule'],
  ['team_m', 'afterLoginInit'],
  ['compose_m', 'initModule'],
  ['composeForge_m', 'initModule'],
  ['assassin_m', 'initModule'],
  ['achievement_m', 'initModule'],
  ['cashew_m', 'initModule'],
  ['ride_m', 'initModule'],
  ['questionnaire_m', 'initModule'],
  ['yueka_m', 'initModule'],
];

/** Calls the managers in order. One that throws or is missing does not stop the others. */
export function callManagers(calls: readonly ManagerCall[]): void {
  const missing: string[] = [];
  for (const [name, method] of calls) {
    const run = methodOf(managerOf(name), method);
    // Nothing is awaited here, so a later entry can't rely on the asynchronous work of an earlier
    // one being finished.
    if (run) guarded(run);
    else missing.push(`${name}.${method}`);
  }
  if (missing.length > 0) ELog.e(`no such methods: ${missing.join(' ')}`);
}
