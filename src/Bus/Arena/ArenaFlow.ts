import { timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { sleep } from '#src/battle/manager/sleep';
import { onPush } from '#src/framework/network/onPush';
import type { Id, Sc_10450015 } from '#src/proto';
import { ArenaMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { ArenaModel } from './ArenaModel';
import { ArenaPanel, ArenaResult } from './arenaTypes';

const POPUP = 'ArenaPopup';
/** The game waits, covered, before it shows the fight again. */
const MS_BEFORE_RESUME = 3000;
/** Milliseconds between receiving a fight and counting it, by which time it is on screen. */
const COUNTED_AFTER = 5000;

/** The flows that lead into a fight. They all merge at the popup's "VS" panel. */
export class ArenaFlow {
  constructor(private readonly model: ArenaModel) {}

  /** Without the popup's files, a fight begins without its prelude, or ends without its result. */
  readonly showPopup = async (panel: ArenaPanel): Promise<void> => {
    this.model.popupType = panel;
    if (m.uiMgr.isShowing(POPUP)) m.uiMgr.updateUI(POPUP);
    else if (await m.uiMgr.showUI(POPUP)) return;
    else if (panel === ArenaPanel.vs) await this.openArena();
    else m.uiMgr.hideUI('ArenaBattle');
  };

  /** Shows the fight, or ends its prelude if its screen cannot be shown. */
  readonly openArena = async (): Promise<void> => {
    if (await m.uiMgr.showUI('ArenaBattle')) return;
    m.uiMgr.hideUI(POPUP);
    if (m.arena_m.isBattleing) this.model.dropMatch();
    // A fight that a login has resumed leaves nothing to go back to.
    if (m.main_m.noField) await m.main_m.showMainScene();
  };

  /**
   * Returns whether the fight can be shown. The counts are updated locally; the server's values arrive the next time the
   * page opens.
   */
  readonly requestFight = async (): Promise<boolean> => {
    const reply = await this.model.send_Battle_Normal(1);
    if (reply) timer.once(COUNTED_AFTER, this, this.countFight, [reply.war_command?.war_res]);
    return reply !== undefined;
  };

  private countFight(result: number | undefined): void {
    const { challengeDatas } = this.model.arenaItem;
    challengeDatas.challenge_num = Math.max(0, challengeDatas.challenge_num - 1);
    challengeDatas.race_data.race_time++;
    if (result === ArenaResult.won) challengeDatas.race_data.race_vic_time++;
  }

  readonly fightFriend = async (roleId: Id): Promise<void> => {
    const state = m.main_m.curViewState;
    if (state !== MainViewState.FIELD && state !== MainViewState.MAIN_CITY) {
      D2TweenEffectUtil.showTipsDownToUp('正在战斗中！', 36, true);
    } else if (!isHeldByCopy() && (await this.model.send_Fight_With_Friend(roleId))) {
      await this.showPopup(ArenaPanel.vs);
    }
  };

  // ── Resuming after a reconnect ──

  readonly reConnectArenaFight = (): void =>
    this.onPersonBossReFight((running) => {
      if (!m.arena_m.isBattleing) m.YMain.resumeFight(() => this.continueFight(running));
    });

  readonly onPersonBossReFight = (callback: (running: Sc_10450015) => void): void =>
    void onPush(ArenaMsg.resumeFight, callback);

  /** Returns false if the fight cannot be shown. */
  readonly continueFight = async (running: Sc_10450015): Promise<boolean> => {
    m.arena_m.isBattleing = true;
    this.model.takeEnemy(running);
    void m.YMain.showChangeWait();
    await sleep(MS_BEFORE_RESUME);
    m.YMain.hideChangeWait();
    if (!(await this.requestFight())) return false;
    await this.showPopup(ArenaPanel.vs);
    return true;
  };
}
