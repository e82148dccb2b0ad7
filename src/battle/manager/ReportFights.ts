/*
 * Prepares and starts replays in separate steps: an init method leaves the field and sets the
 * fighters up, and a start method then plays a report on them. Fights against monsters and against
 * players share one cancellable transition and one fight controller. Stopping acts on both, so it
 * works before as well as after the setup has begun.
 */
import { SingleRun } from '#src/framework/util/SingleRun';
import type { Id, Pt_fighter_data, Pt_WarHeroAtt, Pt_war_command } from '#src/proto';
import { type CommandFightConfig, EBattleCopyType, type OnHpUpdate } from '../battleTypes';
import type { SideHero, SideInfo } from '../fighterConfigs';
import type { BattleParts } from './BattleParts';
import { keepOwnHp } from './keepOwnHp';

const CAMP_OWN = 1;
const CAMP_ENEMY = 2;

/** Replays the server's fights for the game modes. Each one leaves the field first. */
export class ReportFights {
  /** The transition from the field to a fight's setup. Stopping the fight cancels it. */
  private readonly way = new SingleRun();

  constructor(private readonly parts: BattleParts) {}

  /** Returns whether the set-up may follow. */
  private async leaveField(showTransition?: () => Promise<unknown>): Promise<boolean> {
    const { fieldFlow } = this.parts;
    const hasLeft = await this.way.run(async ({ wait }) => {
      // The transition is shown first, so that it is up before the field is hidden and its fights
      // are stopped.
      if (showTransition) await wait(showTransition());
      await wait(fieldFlow.hide());
      await wait(fieldFlow.stopAllFieldFight());
      return true;
    });
    // A run that yields no value counts as false, and the callers then skip their setup.
    return hasLeft ?? false;
  }

  // ── Against monsters ──

  readonly initCommandFight = async (config: CommandFightConfig): Promise<void> => {
    if (await this.leaveField()) await this.parts.cmdFightCtrl.initPveFight(config);
  };
  readonly startCommandFight = (report: Pt_war_command, onEnd?: () => void): void =>
    this.parts.cmdFightCtrl.startFight(report, onEnd, undefined, keepOwnHp);

  /** Sets up a tower fight. */
  readonly initClimbFight = async (
    stageId: number,
    _isShowLoading: boolean,
    _unused: unknown,
    warHeros: readonly Pt_WarHeroAtt[],
  ): Promise<void> => {
    // NaN has the type number, so it needs its own check.
    if (typeof stageId !== 'number' || Number.isNaN(stageId)) {
      ELog.e('关卡id为空');
      return;
    }
    const row = m.st.table.cfg_instanceTower.row(stageId);
    if (!row) {
      ELog.e('没有这个关卡', stageId);
      return;
    }
    if (!(await this.leaveField(() => m.common_popUp_m.showTransmitDoor()))) return;
    // Not awaited here: the promise goes to holdTransmitDoor, and the scene is shown after that
    // call has finished. A row without map_afk uses map 0.
    const setUp = this.parts.cmdFightCtrl.initPveFight({
      mids: row.afk_monster,
      mapId: row.map_afk ?? 0,
      warHeros,
    });
    await m.common_popUp_m.holdTransmitDoor(setUp);
    this.showCommandFight();
  };
  /**
   * An alias of a field, so it must stay below startCommandFight; otherwise it would be undefined.
   */
  readonly startClimbFight = this.startCommandFight;

  readonly showCommandFight = (): void => this.parts.cmdFightCtrl.showScene();
  readonly stopCommandFight = (done?: () => void): void => {
    // Cancelled before the exit, so that an init method still waiting in leaveField does not set
    // up a fight after it.
    this.way.cancel();
    this.parts.cmdFightCtrl.exitFight(done);
  };
  readonly stopClimbFight = this.stopCommandFight;

  // ── Against players ──

  readonly initPvpCmdFight = async (config: CommandFightConfig): Promise<void> => {
    if (await this.leaveField()) await this.parts.cmdFightCtrl.initFightForPvp(config);
  };

  /**
   * Builds the config from the server's fighter lists. An own list that is null or empty leaves
   * selfTeamInfo undefined, and a copyId without a row gives map 0. The flag is inverted on the
   * way: isAttacker false becomes isDefenser true.
   */
  readonly initPvpCmdFightByCmd = (
    copyId: number,
    warHeros: readonly Pt_WarHeroAtt[],
    enemies: readonly Pt_fighter_data[],
    own?: readonly Pt_fighter_data[] | null,
    isAttacker = true,
  ): Promise<void> =>
    this.initPvpCmdFight({
      warHeros,
      enemyTeamInfo: createPvpTeamInfo(enemies, CAMP_ENEMY),
      selfTeamInfo: own?.length ? createPvpTeamInfo(own, CAMP_OWN) : undefined,
      mapId: m.st.table.cfg_instance.row(copyId)?.map_id ?? 0,
      withFullScreenEffect: true,
      isMoveToStandBeforeReady: true,
      isUseSvrAtt: true,
      isDefenser: !isAttacker,
    });

  readonly startPvpCmdFight = (
    report: Pt_war_command,
    onEnd?: () => void,
    onReady?: () => void,
    onHpUpdate?: OnHpUpdate,
  ): void => {
    // The effects follow the ARENA_COPY row, whichever copyId the fight was set up with.
    this.parts.effects.checkAndSetSpecialEfShow(EBattleCopyType.ARENA_COPY);
    // HP updates go to the caller's own handler, whereas startCommandFight passes them to
    // keepOwnHp.
    this.parts.cmdFightCtrl.startPvpFight(report, onEnd, onReady, onHpUpdate);
  };
}

/** Collects the names and appearance of a side's heroes. */
export function createPvpTeamInfo(heroes: readonly Pt_fighter_data[], campType = CAMP_ENEMY): SideInfo {
  // The first hero stands for the player's id and title. An empty list gives undefined for both
  // and an empty map.
  const [first] = heroes;
  // Keyed by hid, so if an id occurs twice, the later hero replaces the earlier one. A hero
  // without an image keeps the name and level, with the looks undefined.
  const heroMap = new Map<Id, SideHero>(
    heroes.map(({ hid, h_name, hlv, hero_image: image }) => [
      hid,
      {
        name: h_name,
        lvl: hlv,
        geneUnlockLv: image?.gene_lv,
        wingId: image?.wing_id,
        fashionId: image?.fashion_id,
        fashionColor: image?.fashion_color,
        footId: image?.foot_id,
      },
    ]),
  );
  return { playerInfo: { hid: first?.hid, titleId: first?.title_id }, heroMap, campType };
}
