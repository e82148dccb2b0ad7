/*
 * Leads the player through the exploration stages: it draws the stage record held by
 * `m.skarnvel_m`, sends the chosen card and follows the reply into a fight, a panel or a reward.
 * Requests from cards, panels and popups run inside `act`, which gives their steps to one shared
 * `SingleRun`. A card passes from `askToTake` through `take` to `chioceEvevt`, which either leaves
 * a panel or popup waiting for the player or goes on to `nextStage`. That fetches the record again
 * and calls `onUpdateUI`, which closes panels and popups before it draws. Given an event id, the
 * same screen replays a patrol battle.
 */
import { Label, set, Tween } from '#engine';
import { goodsOf } from '#src/Bus/Common/rewardCells';
import { WarResult } from '#src/battle/battleTypes';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { SkarnvelChoiceType } from '#src/config/exploration';
import { LanguageId } from '#src/config/LanguageId';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import type { Pt_choice_info, Pt_friends_list, Pt_Hero, Sc_10600002, Sc_10600004, Sc_10600009 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkarnvelViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ChoiceCards } from './ChoiceCards';
import { type ResultEntry, ResultPopups } from './ResultPopups';
import { SkarnvelEventView } from './SkarnvelEventView';
import { SkarnvelExploreModel as Model } from './SkarnvelExploreModel';
import { StageFight } from './StageFight';
import { StagePanels } from './StagePanels';
import { pairsOf, SceneState } from './skarnvelTypes';

declare global {
  interface Views {
    SkarnvelView: SkarnvelView;
  }
}

const { WISH, CURE, STORE, AWARD_BOX, BRIBE, HELP } = SkarnvelChoiceType;
const DIGIT_ATLAS = 'res/atlas/uiRes/neutralBossCopy.atlas';
const FLOAT_MS = 300;

function drawHero({ head, hp }: CellOf<SkarnvelViewUI['role_list']>, { hero_id, hero_now_hp, hero_hp }: Pt_Hero): void {
  set(head, { skin: m.st.GetHeroHeadRes(hero_id) ?? '', gray: hero_now_hp <= 0 });
  // A maximum of 0 is replaced by 1 to avoid a division by zero, and the cap keeps the bar from
  // overfilling. 50 of 200 hit points give a fill of 0.25.
  hp.fill = Math.min(1, hero_now_hp / (hero_hp || 1));
}

/** The screen of the run. It shows the stage's cards over the road and is the overlay of every exploration fight. */
export class SkarnvelView extends UIPanel<SkarnvelViewUI> {
  static readonly _name = 'SkarnvelView';
  static readonly ress = [...SkarnvelViewUI.ress, DIGIT_ATLAS];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Read from the model at each access, so a refetched stage is seen without being passed on. It
   * is undefined while the model holds no stage.
   */
  static get data(): Sc_10600002 | undefined {
    return m.skarnvel_m.stage;
  }

  /**
   * True while the screen serves a patrol battle. It selects the exit behind the end button and
   * makes `beginDay` ignore the new day.
   */
  private isHandBattle = false;
  /** True until the player has confirmed a refresh. */
  private isFirst = true;
  /** The card that was taken last. */
  private choice_id = 0;
  /** Floating energy labels that are free for reuse. */
  private readonly tipsList: Label[] = [];
  /** Wraps every action from its request to its last animation. The controls are disabled meanwhile. */
  private readonly action = new SingleRun();
  /** True once a new day has ended the run on the screen. */
  private isOutdated = false;
  /**
   * `declare` adds only the types and creates no fields. The four helpers exist from `afterInit`
   * on, because each of them needs the finished UI.
   */
  declare private cards: ChoiceCards;
  declare private panels: StagePanels;
  declare private results: ResultPopups;
  declare private fight: StageFight;

  get isTween(): boolean {
    return this.action.isRunning;
  }

  override afterInit(): void {
    const ui = new SkarnvelViewUI();
    this.ui = ui;
    this.fight = new StageFight(ui);
    this.cards = new ChoiceCards(ui, {
      isLocked: () => this.isTween,
      take: (card) => this.askToTake(card),
      refresh: (card, index) => this.askToRefresh(card, index),
    });
    // Each callback starts an action of its own: the one that opened the panel has ended by the
    // time the player answers.
    this.panels = new StagePanels(ui, {
      wish: (number) => this.act((run) => this.wish(number, run)),
      askHelp: (friend) => this.act((run) => this.fightWithFriend(friend, run)),
      onHelpClosed: () => this.closeFriends(),
    });
    this.results = new ResultPopups(ui, (entry) => this.act((run) => this.confirmResult(entry, run)));
    cellsOf(ui.role_list, { draw: drawHero });
    EngineUtil.bindClickEvent(ui.btn_exit, () => this.act(() => m.skarnvel_m.onExit()));
    EngineUtil.bindClickEvent(ui.all_reward, () => this.act(async () => this.panels.showGoods()));
    EngineUtil.bindClickEvent(ui.all_buff, () => this.act((run) => this.showBuffs(run)));
    // The end popup closes both a finished run and a patrol battle, so the exit is chosen at the
    // moment of the tap.
    EngineUtil.bindClickEvent(ui.btn_end_confirm, () =>
      this.act(() => (this.isHandBattle ? m.skarnvel_m.onHandBattleExit() : m.skarnvel_m.onExit())),
    );
  }

  override afterShow(): void {
    this.isOutdated = false;
    const mode = m.skarnvel_m;
    // Paired with `offUpdateEnergy` in `afterHide`.
    mode.onUpdateEnergy();
    // Cleared before the main button is updated, so that the update already sees the new value.
    mode.is_first = false;
    m.main_m.updateBtnById(MainButton.exploration);
    this.whileShown(m.YMain.coinItemChange, this.drawAmounts);
    this.whileShown(NEW_DAY_EVENT, this.beginDay);
  }

  override afterHide(): void {
    // Cancelling comes before the visible parts are cleared. `StageFight` registers its own
    // cleanup with the run's `onCancel`, so a replay in progress is covered too.
    this.action.cancel();
    this.cards.clearEffects();
    this.results.hide();
    m.skarnvel_m.offUpdateEnergy();
  }

  // ── Drawing ──

  /** Draws the stage record. With the id of a patrol event it plays that event's battle instead. */
  override onUpdateUI(eventId?: number): void {
    // Only undefined stands for the normal stage; an id of 0 would still be treated as a patrol
    // event.
    this.isHandBattle = eventId !== undefined;
    m.skarnvel_m.sceneState = SceneState.cards;
    this.cards.select(-1);
    this.panels.hide();
    this.results.hide();
    this.drawAmounts();
    this.showControls(!this.isHandBattle);
    // Hidden on both paths. For a stage with cards to offer, `drawStage` brings the list back
    // through `cards.show`; a patrol battle leaves it hidden.
    this.hideCardList();
    if (eventId === undefined) this.drawStage();
    else this.act((run) => this.playPatrolBattle(eventId, run));
  }

  /**
   * A patrol battle is not affected by the new day. If the cards lie idle, the reset is announced
   * at once. In the remaining cases only the flag is set, and the next `drawStage` shows the
   * dialog instead of new cards.
   */
  private beginDay(): void {
    if (this.isHandBattle) return;
    this.isOutdated = true;
    // A card that is being played comes to its end first.
    if (!this.isTween && m.skarnvel_m.sceneState === SceneState.cards) this.drawStage();
  }

  /**
   * Draws the team and then picks one of three outcomes, in order of priority. A reset or outdated
   * run comes first, so that it is neither celebrated as finished nor offered for play. A `cur_id`
   * of 0 means that the run is complete, and any other stage shows its cards.
   */
  private drawStage(): void {
    const stage = SkarnvelView.data;
    if (!stage) return;
    const { role_list, power, current_num, btn_exit } = this.ui;
    role_list.array = stage.hero_info_list;
    power.text = String(stage.fighting);
    // A finished run has no stage number, so the label keeps its previous text.
    if (stage.cur_id > 0) current_num.text = `第${stage.cur_id}关`;
    // `chioceEvevt` hides this button while a card is being played; here it returns.
    btn_exit.visible = true;
    if (stage.is_reset || this.isOutdated) {
      const sureBtn = { btnName: '确定', cb: () => void m.skarnvel_m.onExit() };
      void m.common_tips.showTipsDialog({ content: '副本重置', sureBtn });
    } else if (stage.cur_id === 0) {
      this.copyEndPop(true);
    } else {
      this.cards.show(stage.choice_info);
    }
  }

  private drawAmounts(): void {
    this.ui.energy_num.text = String(m.skarnvel_m.home?.energy ?? 0);
    this.ui.score_num.text = FormatUtil.numTranfer(m.YMain.getMoney(TopCoinType.nature));
  }

  /** Shows or hides the team box and the two side buttons. Fights hide them. */
  private showControls(visible: boolean): void {
    const { team_box, all_reward, all_buff } = this.ui;
    for (const node of [team_box, all_reward, all_buff]) node.visible = visible;
  }

  hideCardList(): void {
    this.ui.card_list.visible = false;
  }

  copyEndPop(isWon: boolean): void {
    this.results.showGoods(isWon, '今日探索完成', pairsOf(SkarnvelView.data?.goods_list));
  }

  /**
   * Redraws the amounts on every call, but floats a label only for a positive amount. Labels come
   * from `tipsList` and go back when their animation ends, so spends in quick succession get
   * separate labels and the pool grows only to the largest number shown together.
   */
  onUpdateEnergy(spent: number): void {
    this.drawAmounts();
    if (spent <= 0) return;
    const { top_box, energy_num } = this.ui;
    const label = this.tipsList.pop() ?? set(new Label(), { fontSize: 20, color: '#E63232', font: 'Microsoft YaHei' });
    // `energy_num.x` is relative to its parent, whereas the label is added to `top_box`, so the
    // parent's offset is added. A parent at x 100 with the number at x 20 puts the label at x 120.
    const { x = 0, y = 0 } = energy_num.parent ?? {};
    top_box.addChild(set(label, { text: `-${spent}`, x: x + energy_num.x, y: y + energy_num.y, alpha: 1 }));
    Tween.to(label, { y: label.y - 15 }, FLOAT_MS, null, () => {
      label.removeSelf();
      this.tipsList.push(label);
    });
  }

  // ── Cards ──

  private act(steps: (run: Run) => Promise<unknown>): void {
    void this.action.run(steps);
  }

  /** Fetches the stage and draws it. If even that is refused, the player goes to the home page. */
  private async nextStage({ wait }: Run): Promise<void> {
    if (await wait(Model.reqSkarnsChallenge())) this.onUpdateUI();
    else await m.skarnvel_m.goHome();
  }

  private askToRefresh({ choice_id }: Pt_choice_info, index: number): void {
    const refresh = (): void => {
      // Set only once the refresh is confirmed, so a dismissed dialog appears again at the next
      // attempt.
      this.isFirst = false;
      this.act(async (run) => {
        this.cards.select(-1);
        // The card turns only if the server agreed. The redraw below follows in both cases, so a
        // refusal also ends with usable cards.
        if (await run.wait(Model.reqRefreshChoice(choice_id))) await this.cards.turn(index, run);
        this.onUpdateUI();
      });
    };
    if (this.isTween) return;
    const content = m.st.getLanguage(LanguageId.SKARNS_REFRESH_TIPS);
    if (!this.isFirst) refresh();
    else void m.common_tips.showTipsDialog({ content, sureBtn: { btnName: '确定', cb: refresh }, cancelBtn: {} });
  }

  private askToTake(card: Pt_choice_info): void {
    if (this.isTween) return;
    this.cards.clearEffects();
    // The action starts when `cb` runs, not when the card is tapped. While the dialogue of an
    // `npc_event` card is open, no request is pending, and dismissing it costs nothing.
    const cb = (): void => this.act((run) => this.take(card.choice_id, run));
    if (!m.skarnvel_m.getChoiceItem(card.choice_id)?.npc_event) cb();
    else void m.uiMgr.showAndUpdateUI(SkarnvelEventView, { type: 1, choice_info: card, cb });
  }

  /** A refusal may mean that a new day has begun, so the stage is refetched. */
  private async take(cardId: number, run: Run): Promise<void> {
    const reply = await run.wait(Model.reqChoiceRun(cardId));
    await (reply ? this.chioceEvevt(cardId, reply, run) : this.nextStage(run));
  }

  /**
   * The order of the tests matters: a reply with a fight report is played whatever its
   * `event_result` says. Wish and help return early because their panels wait for the player, who
   * goes on through `wish`, `fightWithFriend` or `closeFriends`. Everything else reaches
   * `nextStage`, even a kind without a branch here, such as a boss without a report; otherwise the
   * screen would stay without cards.
   */
  private async chioceEvevt(cardId: number, reply: Sc_10600004, run: Run): Promise<void> {
    const kind = reply.event_result;
    // Kept in a field because later actions, such as `wish` and `fightWithFriend`, start from
    // callbacks that do not carry the card.
    this.choice_id = cardId;
    this.hideCardList();
    this.ui.btn_exit.visible = false;
    if (reply.war_command) return this.playStageFight(reply, run);
    if (kind === WISH) return this.panels.showWishes(cardId);
    if (kind === HELP) return this.panels.showFriends();
    if (kind === CURE) this.ui.role_list.array = reply.hero_info_list;
    if (kind === STORE) showRefusal('功能未开放');
    if (kind === AWARD_BOX) await this.openBox(cardId, run);
    await this.nextStage(run);
  }

  private async openBox(cardId: number, run: Run): Promise<void> {
    const goods = goodsOf(m.skarnvel_m.getChoiceItem(cardId)?.box_award ?? []);
    // An unknown card or an empty box opens no popup, so there is nothing to wait for.
    if (goods.length === 0) return;
    // This form of `wait` passes out a `done` callback. The goods start to fly only after the
    // popup has called it.
    await run.wait((done) => m.common_popUp_m.showGainGoodsV2(goods, [], done));
    await this.cards.fly(this.ui.all_reward, run);
  }

  private async wish(number: number, run: Run): Promise<void> {
    // The panel closes and the stage is fetched again whatever the answer; only the flight to the
    // buff button depends on it.
    const isGranted = await run.wait(Model.reqChoiceWish(this.choice_id, number));
    this.choice_id = 0;
    this.panels.hide();
    if (isGranted) await this.cards.fly(this.ui.all_buff, run);
    await this.nextStage(run);
  }

  private async showBuffs({ wait }: Run): Promise<void> {
    const reply = await wait(Model.reqBuffData());
    if (reply) this.panels.showBuffs(reply.buff_list);
  }

  // ── Fights ──

  private async playStageFight({ war_command: report, role_hero_data }: Sc_10600009, run: Run): Promise<void> {
    const mode = m.skarnvel_m;
    // Copied before the first wait, so the request after a defeat names the card that was fought.
    const cardId = this.choice_id;
    // Protects the fight and its result popup from `beginDay`, which redraws only in the card
    // state. The action ends when the popup opens, so the lock alone would not be enough.
    // `onUpdateUI` sets the state back.
    mode.sceneState = SceneState.fight;
    this.showControls(false);
    if (!report || !(await this.fight.play({ report, cardId, opponents: role_hero_data }, run))) return mode.goHome();
    // Both outcomes end with an open popup and not with the next stage; `confirmResult` continues
    // as a new action once the player has chosen.
    if (report.war_res === WarResult.WON) return this.showAwards();
    const options = await run.wait(Model.reqDefeatedChoice(cardId));
    if (options) this.results.showOptions(options);
    else await mode.goHome();
  }

  private showAwards(): void {
    this.results.showAwards(m.skarnvel_m.getChoiceItem(this.choice_id)?.victory_award);
  }

  /**
   * The popup cannot be closed, so a refusal returns to the home page. Only a refused bribe leaves other options to
   * pick.
   */
  private async confirmResult({ kind, id }: ResultEntry, { wait }: Run): Promise<void> {
    const mode = m.skarnvel_m;
    // Awards have no group, so `way` stays undefined for them and they pass both special cases
    // below.
    const way = kind === 'option' ? mode.getChoiceItem(id)?.group : undefined;
    if (way === HELP) return this.panels.showFriends();
    const request = kind === 'award' ? Model.reqGetAward(mode.stage?.cur_id ?? 0, id) : Model.reqDefeatedAction(id);
    const isDone = Boolean(await wait<unknown>(request));
    // A granted bribe turns the defeat into a choice of awards, in the same popup that a victory
    // fills.
    if (way === BRIBE) return isDone ? this.showAwards() : undefined;
    this.results.hide();
    await (isDone ? mode.onExit() : mode.goHome());
  }

  private async fightWithFriend({ friend_role_id }: Pt_friends_list, run: Run): Promise<void> {
    const { stage } = m.skarnvel_m;
    // Without a stage no request is sent. That case and a refusal both stop at the next line, with
    // the friend list still open.
    const reply = stage && (await run.wait(Model.reqFirendHelp(stage.cur_id, this.choice_id, friend_role_id)));
    if (!reply) return;
    // The stage is not fetched again before the fight, so the count is lowered here. After another
    // defeat `showFriends` then shows 2 instead of 3, for example.
    stage.leave_help_times--;
    this.panels.hide();
    this.results.hide();
    await this.playStageFight(reply, run);
  }

  /** After a defeat the result popup lies below the list; after a help card the cards come back. */
  private closeFriends(): void {
    if (this.isTween) return;
    this.ui.help_box.visible = false;
    if (!this.ui.battle_win.visible) this.onUpdateUI();
  }

  /**
   * Fetches the report, replays it and only then asks for the award; a failure at any of these
   * steps leads home. The end popup shows the drops of the event's config row, which has separate
   * lists for victory and defeat.
   */
  private async playPatrolBattle(eventId: number, run: Run): Promise<void> {
    const mode = m.skarnvel_m;
    this.ui.current_num.text = '巡逻战斗';
    const report = (await run.wait(Model.reqHandEvent(eventId)))?.war_command;
    const isPlayed = report && (await this.fight.play({ report, eventId }, run));
    if (!isPlayed || !(await run.wait(Model.reqHandBattleAward()))) return mode.goHome();
    const isWon = report.war_res === WarResult.WON;
    const row = mode.getExpeditionEvent(eventId);
    this.results.showGoods(isWon, '巡逻战斗奖励', isWon ? row?.win_drop_award : row?.fail_drop_award);
  }
}
