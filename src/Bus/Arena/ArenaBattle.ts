/*
 * Replays one arena fight on screen from the command in `arena_m`. `afterShow` makes sure there is
 * a report, then `play` goes through loading, a count-in, the replay and a pause before it asks
 * for the result. These steps run inside `course`, which `afterHide` cancels. The HP maps handed
 * over during the replay pass through `refreshEnemyList` into both team panels. Friend fights have
 * a command of their own and skip the reward request and the exit message.
 */
import { type DisplayNode, type Image, type List, timer } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { createPvpTeamInfo } from '#src/battle/manager/ReportFights';
import { sleep } from '#src/battle/manager/sleep';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import type { Id, Pt_war_command } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { LayerType, WINDOW_LAYERS } from '#src/ui/layers/LayerType';
import { ArenaBattleUI } from '#src/ui/scenes/Arena/ArenaBattleUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ArenaPanel, FALLEN_ALPHA } from './arenaTypes';
import { FightTools } from './FightTools';

declare global {
  interface Views {
    ArenaBattle: ArenaBattle;
  }
}

const DEFAULT_SECONDS = 30;
/** Delay between the end of the fight and its result. */
const RESULT_AFTER_MS = 2000;
/**
 * Height of a team's panel: 210 for the leader plus 100 for each further hero, so a team of five
 * gets 210 + 4 × 100 = 610.
 */
const BACKGROUND = { own: 210, each: 100 };

type Shares = ReadonlyMap<Id, number>;

/** Display data for one hero of a team. */
interface TeamEntry {
  readonly hid: Id;
  readonly role_id: number;
  readonly rank_num: string;
  readonly skin: string;
  /** Remaining fraction of HP. */
  readonly hp: number;
}

/** `skin` and `rank_num` are bound to the nodes with the same names. */
interface TeamCell extends Pick<TeamEntry, 'skin' | 'rank_num'> {
  readonly hero: TeamEntry;
}

interface TeamNodes {
  readonly box: NodeWith<{ bg: DisplayNode }>;
  readonly leader: NodeWith<{ skin: Image; hp: DisplayNode }>;
  readonly level: { text: string };
  readonly rank: Image;
  readonly list: List;
}

/** The arena fight overlay. Prepares and starts the fight, shows both teams and the timer, and exits afterwards. */
export class ArenaBattle extends UIPanel<ArenaBattleUI> {
  static readonly _name = 'ArenaBattle';
  static readonly ress = [...ArenaBattleUI.ress, 'res/atlas/uiRes/advanced.atlas'];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  _isFightFriend = false;
  /**
   * HP fractions of the player's own heroes by hero id, kept so that `refreshPlayerList` needs no
   * argument. Undefined means everyone is at full HP.
   */
  playHpPerMap: Shares | undefined;
  private tools!: FightTools;
  /** Runs until the result is requested. Hiding the overlay cancels it. */
  private readonly course = new SingleRun();
  /**
   * Full width of each HP bar, remembered at its first drawing because `showHealth` overwrites the
   * node's own width.
   */
  private readonly barWidths = new WeakMap<DisplayNode, number>();

  override afterInit(): void {
    this.ui = new ArenaBattleUI();
    this.tools = new FightTools(this.ui);
    const { _role_list, enemy_role_list } = this.ui;
    for (const list of [_role_list, enemy_role_list]) {
      cellsOf(list, { draw: (cell, { hero }: TeamCell) => this.drawHero(cell, hero) });
    }
    // No HP maps are passed, so both teams start at full health.
    this.refreshEnemyList();
  }

  override onLanguage(): void {
    this.tools.draw();
  }

  /**
   * A normal command takes precedence: friend mode applies only if no normal one is waiting.
   * Without a report a normal fight is requested first. The overlay may be hidden during that
   * request, hence the `isShow` check before the fight starts.
   */
  override async afterShow(): Promise<void> {
    const { battleCommand, battleFriendCommand, send_Battle_Normal } = m.arena_m;
    this._isFightFriend = !battleCommand && Boolean(battleFriendCommand);
    this.ui._countdown2.visible = false;
    if ((this.report || (await send_Battle_Normal(1))) && this.isShow()) void this.refreshPassView();
  }

  private get report(): Pt_war_command | undefined {
    return this._isFightFriend ? m.arena_m.battleFriendCommand : m.arena_m.battleCommand;
  }

  // ── The fight ──

  async refreshPassView(): Promise<void> {
    await this.course.run((run) => this.play(run));
  }

  private async play({ wait }: Run): Promise<void> {
    const { role_hero_data } = m.arena_m.arenaItem.enemyDatas;
    const { report } = this;
    // Without enemy heroes or a report there is nothing to replay, so the overlay hides before the
    // city and the main view are touched.
    if (role_hero_data.length === 0 || !report) {
      this.onHide();
      return;
    }
    const { battle_m } = m;
    m.maincity_m.hide();
    await wait(m.main_m.showMainView(MainViewState.UN_SHOW_ALL));
    const loading = battle_m.initPvpCmdFight({
      warHeros: report.war_heros,
      enemyTeamInfo: createPvpTeamInfo(role_hero_data),
      mapId: copyRow()?.map_id ?? 0,
      withFullScreenEffect: true,
      isMoveToStandBeforeReady: true,
      isUseSvrAtt: true,
    });
    await wait(loading);
    // Without its scene the player can at least see the result, since the server has fought it out.
    if (battle_m.cmdFightCtrl.isReady) {
      this.refreshEnemyList();
      // Here `wait` is given a function and the run goes on once its argument is called: by the
      // count-in for `start`, by the replay or the clock for `end`.
      await wait((start) => this.readyTime(start));
      await wait((end) => this.battleTime(report, end));
      // The replay can finish with time left on the clock, so the overlay's timers are dropped
      // here.
      timer.clearAll(this);
    }
    await wait(sleep(RESULT_AFTER_MS));
    // Not awaited: the run finishes here and the result is fetched outside it.
    void this.onBattleOver();
  }

  readyTime(start: () => void): void {
    void m.common_popUp_m.startTweenCountDownTime(start, 3);
  }

  /** Calls `end` when the replay ends or the time runs out. */
  battleTime(report: Pt_war_command, end: () => void): void {
    m.battle_m.startPvpCmdFight(report, end, undefined, (own, enemies) => this.refreshEnemyList(own, enemies));
    this.ui._countdown2.visible = true;
    // `||` rather than `??` makes a configured duration of 0 fall back to 30 seconds, just like a
    // missing row.
    this.countdown(copyRow()?.duration || DEFAULT_SECONDS, (left) => {
      this.ui.lab_time.text = DateUtil.getFormatBySecond(left, DateUtil.TIME_FORMAT_3);
      if (left === 0) end();
    });
  }

  /** Shows the result. */
  async onBattleOver(): Promise<void> {
    const { arena_m } = m;
    if (this._isFightFriend) {
      void arena_m.showPopup(ArenaPanel.victoryFriend);
      arena_m.clearBatterFriendCommand();
      return;
    }
    const hasResult = await arena_m.send_Battle_Reward();
    if (hasResult) {
      void arena_m.showPopup(ArenaPanel.victory);
      void arena_m.send_Exit();
    }
    // The command is dropped with or without a result, so the next showing does not replay it.
    // Without a result no popup was opened, and the overlay has to hide itself.
    arena_m.clearBatterCommand();
    if (!hasResult) this.onHide();
  }

  override afterHide(): void {
    // The run is cancelled before the fight is stopped, so that its later steps do not start
    // during the teardown. `leave` waits for the callback of `stopCommandFight`.
    this.course.cancel();
    timer.clearAll(this);
    m.battle_m.stopCommandFight(() => void this.leave());
  }

  /**
   * The windows are closed and the main scene is restored before the arena page opens. After a
   * friend fight, or if the page is already showing, it is not opened.
   */
  private async leave(): Promise<void> {
    m.arena_m.isBattleing = false;
    for (const view of ['InspireUIView', 'ArenaPopup'] as const) m.uiMgr.hideUI(view);
    m.uiMgr.hideLayers(WINDOW_LAYERS);
    await m.main_m.showMainScene();
    if (!this._isFightFriend && !m.uiMgr.isShowing('ArenaMain')) await m.arena_m.showArenaUIView();
  }

  countdown(seconds: number, callback: (left: number) => void): void {
    DateUtil.countdown(this, seconds, callback);
  }

  // ── The teams ──

  refreshPlayerList(): void {
    const heroes = m.role_m.getFighters();
    const { ui } = this;
    ui.nick_name.text = m.YMain.nickName;
    this.showTeam(
      { box: ui.ply_data, leader: ui.f_role, level: ui.rank_num, rank: ui.img_rank, list: ui._role_list },
      heroes.map(({ h_id, role_id, grade }) => entryOf(h_id, role_id, grade, this.playHpPerMap)),
      undefined,
    );
  }

  /** Called after every round with the HP of both sides. */
  refreshEnemyList(own?: Shares, enemies?: Shares): void {
    // Assigned even when `own` is undefined, so a call without maps puts the player's team back to
    // full HP.
    this.playHpPerMap = own;
    this.refreshPlayerList();
    const { ui } = this;
    const { role_name, role_hero_data } = m.arena_m.arenaItem.enemyDatas;
    ui.nick_name_enemy.text = role_name;
    this.showTeam(
      {
        box: ui.enemy_data,
        leader: ui.enemy_role,
        level: ui.rank_num_enemy,
        rank: ui.img_rank_r,
        list: ui.enemy_role_list,
      },
      role_hero_data.map(({ hid, class_id, hlv }) => entryOf(hid, class_id, hlv, enemies)),
      role_hero_data[0]?.military_lv,
    );
  }

  /**
   * The first hero fills the leader slot and the others go to the list. An empty team hides the
   * box and leaves its old contents in place. The player's own side passes no `military`, which is
   * handed on to the rank lookup as undefined.
   */
  private showTeam({ box, leader, level, rank, list }: TeamNodes, team: readonly TeamEntry[], military?: number): void {
    const [first, ...others] = team;
    box.visible = Boolean(first);
    if (!first) return;
    childrenOf(leader).skin.skin = first.skin;
    this.showHealth(childrenOf(leader), first.hp);
    level.text = first.rank_num;
    // A rank without data, or without a picture, clears the image so that the previous opponent's
    // rank does not stay.
    rank.skin = m.st.GetRoleRankData(military) ? (m.st.getRankRes(military) ?? '') : '';
    list.array = others.map((hero): TeamCell => ({ hero, skin: hero.skin, rank_num: hero.rank_num }));
    childrenOf(box).bg.height = BACKGROUND.own + BACKGROUND.each * others.length;
  }

  /**
   * For a cell without a hero, the HP bar, its frame and the rank background are hidden and the HP
   * is left alone.
   */
  private drawHero(cell: CellOf<ArenaBattleUI['_role_list' | 'enemy_role_list']>, entry: TeamEntry | undefined): void {
    const isThere = Boolean(entry?.hid);
    for (const node of [cell.hp, cell.hp_skin, cell.rank_bg]) node.visible = isThere;
    if (entry && isThere) this.showHealth(cell, entry.hp);
  }

  /**
   * Scales from the remembered full width, never from the current one: a bar 80 wide shrinks to 20
   * at a share of 0.25, and a later share of 0.5 gives 40, not 10. At 0 the bar is hidden and the
   * portrait takes `FALLEN_ALPHA`.
   */
  private showHealth({ hp: bar, skin }: { hp: DisplayNode; skin: Image }, share: number): void {
    const whole = this.barWidths.get(bar) ?? bar.width;
    this.barWidths.set(bar, whole);
    bar.width = share * whole;
    bar.visible = share > 0;
    skin.alpha = share > 0 ? 1 : FALLEN_ALPHA;
  }
}

const copyRow = () => m.st.table.cfg_instance.row(ECopy.Arena);

/** A hero who is missing from `shares` is at full HP. */
const entryOf = (hid: Id, classId: number, level: number, shares: Shares | undefined): TeamEntry => ({
  hid,
  role_id: classId,
  rank_num: String(level),
  hp: shares?.get(hid) ?? 1,
  skin: classHead(classId),
});
