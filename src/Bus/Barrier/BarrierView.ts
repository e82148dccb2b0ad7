/*
 * Runs the main barrier page, where the player sees the next layer's boss, the event's time, the
 * bonuses and the team, and starts fights. The state lives in the barrier cache: draw paints the
 * whole page from it, and smaller methods repaint just the part that changed. Taps on heroes
 * change the cached fighter, and enter checks the conditions for a fight before asking the server
 * for one. While the event lasts, a one-second loop updates the remaining time and stops itself at
 * the end.
 */
import { type DisplayNode, timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import { twoDigits } from '#src/framework/time/twoDigits';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierUI } from '#src/ui/scenes/barrier/BarrierUI';
import { Toast } from '#src/ui/tips/Toast';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BarrierBossView } from './BarrierBossView';
import { BarrierBuffView } from './BarrierBuffView';
import { BarrierRankView } from './BarrierRankView';
import { BarrierSecView } from './BarrierSecView';
import { BarrierShopView } from './BarrierShopView';
import { BARRIER_PAGE, BarrierText, layerRow, layerText, TEAM_SIZE } from './barrierTypes';
import { heroPortrait } from './heroPortrait';

declare global {
  interface Views {
    BarrierView: BarrierView;
  }
}

type HeroBox = CellOf<BarrierUI['list_hero']>;

/** Data for one team position. */
interface HeroCell extends RecordOf<BarrierUI['list_hero'], 'head' | 'grade'> {
  /**
   * Undefined when no fighter is set for the position.
   */
  readonly hid: Id | undefined;
  /** Remaining fraction of HP. */
  readonly health: number;
  /**
   * Compared by hero id with the cached fighter, so a position without a health record is not
   * marked.
   */
  readonly isChosen: boolean;
  readonly isFallen: boolean;
}

const notice = (id: number): void => Toast.Show(m.st.getLanguage(id));

/** The barrier page: the next layer with its boss, and the heroes who take turns fighting. */
export class BarrierView extends UIPanel<BarrierUI> {
  static readonly _name = BARRIER_PAGE;
  static readonly ress = [...BarrierUI.ress, 'uiRes/imgs/battle/img_barrier_bg.png'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override isPage = true;

  override afterInit(): void {
    this.ui = new BarrierUI();
    const { ui } = this;
    cellsOf(ui.list_hero, { draw: drawHero, tap: (_, slot) => this.choose(slot) });
    // The boss picture and its name box open the same panel.
    const popups: readonly (readonly [DisplayNode, ViewClass])[] = [
      [ui.img_model, BarrierBossView],
      [ui.box_name, BarrierBossView],
      [ui.btn_buff, BarrierBuffView],
      [ui.btn_shop, BarrierShopView],
      [ui.btn_rank, BarrierRankView],
    ];
    for (const [node, view] of popups) EngineUtil.bindClickEvent(node, () => void m.uiMgr.showUI(view));
    EngineUtil.bindClickEvent(ui.btn_enter, this.enter, this);
    EngineUtil.bindClickEvent(ui.box_help, () => {
      showRules(BarrierText.rule, BarrierText.ruleDetail);
    });
  }

  override afterShow(): void {
    this.draw();
    // The first drawing relies on data fetched before the page was opened; from then on a new day
    // fetches it again.
    this.whileShown(NEW_DAY_EVENT, this.refetch);
  }

  /** Every week begins a new event, for which the fighters are chosen again. */
  private async refetch(): Promise<void> {
    if (await m.barrier.proxy.infoReq()) this.draw();
  }

  draw(): void {
    // draw is public and also runs after a request, by which time the page may have been hidden.
    if (!this.isShow()) return;
    const { cache } = m.barrier;
    const { txt_layer, btn_enter, txt_clearance } = this.ui;
    txt_layer.text = layerText(BarrierText.layer, cache.copyId);
    // Once the barrier is cleared, the enter button gives way to the clearance text.
    btn_enter.visible = !cache.clearance;
    txt_clearance.visible = cache.clearance;
    this.showBoss();
    this.showBonuses();
    // This has to come before showHeroes, because it may move the choice from a fallen hero to the
    // first living one, and the cells take their mark from battleHid.
    cache.selectedBattleHid();
    this.showHeroes();
    // Starting the loop only while time is left avoids a timer for an event that is already over.
    if (cache.leftTime > 0) this.loopWhileShown(1000, this.showTime);
    // The direct call fills in the text at once instead of after the first second.
    this.showTime();
  }

  /** Called when the heroes' HP changes. */
  override onUpdateUI(): void {
    if (this.isShow()) this.showHeroes();
  }

  override afterHide(): void {
    // The model is hidden along with the page; showBoss shows it again on the next drawing.
    this.ui.img_model.getComponent(UID3ModelShowComp)?.hide();
  }

  // ── The layer ──

  private showBoss(): void {
    // The boss is the first number of the first entry: monster_id [[5, 1]] gives monster 5. A
    // missing row or an empty list gives undefined, and the name is then left blank.
    const bossId = layerRow(m.barrier.cache.copyId)?.monster_id[0]?.[0];
    const boss = m.st.getMonster(bossId);
    this.ui.txt_boss.text = boss?.monstername ?? '';
    const model = this.ui.img_model.getComponent(UID3ModelShowComp);
    const modelId = m.st.GetHeroData(boss?.profession)?.model_id;
    // The name is already set here, so a boss without a model still shows its text.
    if (!model || !modelId) return;
    model.show();
    model.showMonsterModel(modelId);
  }

  private showBonuses(): void {
    const { attrs } = m.barrier.cache;
    // This depends on the raw list, so a bonus without a configuration row still hides the "no
    // bonus" text although no cell is drawn for it.
    this.ui.txt_noBonus.visible = attrs.length === 0;
    this.ui.list_bonus.array = attrs.flatMap(({ att_id, att_value }) => {
      const row = m.st.getAttrDataById(att_id);
      if (!row) return [];
      const value = FormatUtil.returnValOfType(Number(att_value), row.display_rule) ?? '';
      // The name is cut to its first two characters.
      return { name: row.display_name.slice(0, 2), value: `+${value}` };
    });
  }

  private showTime(): void {
    const { leftTime, dateBegin, dateEnd } = m.barrier.cache;
    const { txt_time } = this.ui;
    if (leftTime > 0) {
      txt_time.text = text(BarrierText.timeLeft, DateUtil.format_1(leftTime));
      return;
    }
    // Reached when the time runs out during the loop, or when the page opens after the end. In the
    // second case there is no timer to stop.
    timer.clear(this, this.showTime);
    txt_time.text = [dateBegin, dateEnd].map(dateText).join('—');
  }

  // ── Heroes ──

  private showHeroes(): void {
    const { cache } = m.barrier;
    this.ui.list_hero.array = Array.from({ length: TEAM_SIZE }, (_, slot): HeroCell => {
      const hid = cache.getFighter(slot);
      const head = heroPortrait(hid);
      // Health records are looked up by position, and only where there is a portrait to go with
      // them.
      const record = head ? cache.getHeroBlood(slot) : undefined;
      // Blood 50 of 100 gives 0.5. A maximum of 0 is replaced by 1 to avoid dividing by zero. A
      // hero without a record counts as unhurt with 1, and an empty position gets 0. Only a record
      // with exactly 0 blood is shown as fallen, so a missing record does not turn the hero grey.
      return {
        hid,
        head,
        grade: record ? String(record.grade) : '',
        health: record ? record.blood / (record.blood_max || 1) : head ? 1 : 0,
        isChosen: record !== undefined && record.hid === cache.battleHid,
        isFallen: record?.blood === 0,
      };
    });
  }

  private choose(slot: number): void {
    const { cache } = m.barrier;
    // Without a team, a tap on any position leads to the selection first.
    if (cache.hids.length === 0) {
      void m.uiMgr.showUI(BarrierSecView);
      return;
    }
    const record = cache.getHeroBlood(slot);
    // A position without a record is refused in the same way as a fallen hero.
    if (!record || record.blood <= 0) {
      notice(BarrierText.heroFallen);
      return;
    }
    // Tapping the current fighter again needs no redrawing.
    if (cache.battleHid === record.hid) return;
    cache.battleHid = record.hid;
    this.showHeroes();
  }

  private async enter(): Promise<void> {
    // battleInit is called without its object, so it must not depend on being called as a method.
    const { cache, proxy, battleInit } = m.barrier;
    // The order of the checks decides which message the player sees: a closed event comes before a
    // missing team, and that before a fallen one. selectedBattleHid also settles which hero
    // fights, so it must run before battleReq reads battleHid. The request is sent last, once
    // isHeldByCopy raises no objection.
    if (cache.leftTime <= 0) notice(BarrierText.closed);
    else if (cache.hids.length === 0) void m.uiMgr.showUI(BarrierSecView);
    else if (!cache.selectedBattleHid()) notice(BarrierText.allFallen);
    else if (!isHeldByCopy() && (await proxy.battleReq())) void battleInit();
  }
}

function drawHero(cell: HeroBox, { health, isChosen, isFallen }: HeroCell): void {
  cell.blood.fill = health;
  cell.select.visible = isChosen;
  cell.tick.visible = isChosen;
  cell.node.gray = isFallen;
}

/**
 * getMonth counts from 0, hence the 1 added. The getters use the device's time zone, so the dates
 * follow the phone's clock rather than the server's. January 4 at 7:05 gives 1/4 07:05 with the
 * pattern used in the tests.
 */
const dateText = (date: Date): string =>
  text(BarrierText.date, date.getMonth() + 1, date.getDate(), twoDigits(date.getHours()), twoDigits(date.getMinutes()));
