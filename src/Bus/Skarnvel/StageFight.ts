import { timer } from '#engine';
import { FightClock } from '#src/Bus/Common/FightClock';
import { showClock } from '#src/Bus/Common/imageDigits';
import type { SideInfo } from '#src/battle/fighterConfigs';
import { ExplorationSetting } from '#src/config/exploration';
import { CampType } from '#src/ecs/core';
import type { Run } from '#src/framework/util/SingleRun';
import type { Pt_hero_fighter_data, Pt_war_command } from '#src/proto';
import type { SkarnvelViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelViewUI';

const READY_SECONDS = 3;
/** Delay between the end of a replay and its result. */
const RESULT_MS = 1000;

export interface FightOrder {
  readonly report: Pt_war_command;
  /** The card or the patrol event that names the map. */
  readonly cardId?: number;
  readonly eventId?: number;
  /** Another player's heroes; without any the enemies are monsters. */
  readonly opponents?: readonly Pt_hero_fighter_data[];
}

const enemyTeamOf = (opponents: readonly Pt_hero_fighter_data[]): SideInfo => ({
  playerInfo: { hid: opponents[0]?.hid, titleId: 0 },
  campType: CampType.Enemy,
  heroMap: new Map(
    opponents.map(({ hid, h_name, hlv, military_lv, hero_image: image }) => [
      hid,
      {
        name: h_name,
        lvl: hlv,
        rank: military_lv,
        wingId: image.wing_id,
        fashionId: image.fashion_id,
        fashionColor: image.fashion_color,
        footId: image.foot_id,
      },
    ]),
  ),
});

/** Replays an exploration fight, with the ready countdown and the clock. */
export class StageFight {
  private readonly clock: FightClock;

  constructor(private readonly ui: SkarnvelViewUI) {
    this.clock = new FightClock(this, {
      ready: ui._ready,
      digit: ui._second,
      clock: ui._countdown,
      showTime: (left) => showClock(ui._min, ui._sec, left),
    });
  }

  /** Resolves when the result is due, or to false when the fight could not be set up. */
  async play({ report, cardId, eventId, opponents = [] }: FightOrder, { wait, onCancel }: Run): Promise<boolean> {
    // A report without rounds has no replay, so its result follows at once.
    if (report.bs.length === 0) return true;
    const mode = m.skarnvel_m;
    const isPvp = opponents.length > 0;
    onCancel(() => this.stop());
    m.ecsCtrl.clearSelfTeam();
    const setUp = isPvp
      ? mode.pvpFight(report, enemyTeamOf(opponents), mode.getChoiceItem(cardId)?.map_id ?? 0)
      : mode.initPveFight(cardId, eventId, true, report.war_heros);
    if (!(await wait(setUp))) return false;
    await wait((done) => this.clock.countIn(READY_SECONDS, done));
    // The clock is for display only: the fight ends with its replay.
    this.clock.run(m.st.generalCfgItem(ExplorationSetting.fightSeconds)?.value ?? 0, () => {
      this.ui._countdown.visible = false;
    });
    await wait((done) => (isPvp ? m.battle_m.startPvpCmdFight : mode.startPveFight)(report, done));
    this.stop();
    m.common_tips.hideTipsDialog();
    await wait((done) => timer.once(RESULT_MS, this, done));
    return true;
  }

  private stop(): void {
    timer.clearAll(this);
    this.clock.hide();
    // The bar of a boss that has won lies above this screen's result.
    m.bossCommon_m.hideBossHpUI();
  }
}
