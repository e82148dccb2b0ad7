/*
 * Main page of the lair: the stage to challenge, its boss and rewards, the progress markers, the
 * sweeps and the next unlock. Everything is drawn from the progress kept in `m.hangouts_m`, above
 * all `instanceid`, combined with the stage table. `onUpdateUI` redraws the page when it is shown,
 * and again after a new day or a reconnection once the progress has been fetched. A sweep redraws
 * only its own button and price. The variation window is a layer on this page that is measured and
 * laid out each time it opens.
 */
import { range } from 'es-toolkit';
import { type HtmlText, set } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { itemLook } from '#src/Bus/Common/itemLook';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import { freeSweeps, sweepPrice, sweepsPerDay } from '#src/config/lair';
import { NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { Hangouts_MainUI } from '#src/ui/scenes/Hangouts/Hangouts_MainUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { colored, type Stage, showStageRewards, stageName, stageRow } from './lairStages';

declare global {
  interface Views {
    HangoutsMain: HangoutsMain;
  }
}

type Marker = keyof typeof markerSkins;

/** Two of the file names really end in a space. */
const markerSkins = {
  cleared: 'uiRes/expDungeon/ss_icon_kill .png',
  next: 'uiRes/expDungeon/ss_icon_killing.png',
  ahead: 'uiRes/expDungeon/ss_icon_nokill .png',
};
const MARKERS = 10;
const MOST_SKILLS = 6;
const ORIGIN = { x: 0, y: 0 };
const SCAN_EVERY = 3000;
/**
 * Horizontal position of the challenge button, which depends on whether the sweep button is shown
 * next to it.
 */
const CHALLENGE_X = { besideSweep: 360, alone: 205 };
const [GREEN, RED] = ['#62E643', '#ED2929'];
/** Layout of the variation window in points: height of one text, height of a section heading, and the margins. */
const VARIATION = { textHeight: 81, headingHeight: 42, top: 60, bottom: 30 };

/** Shows the next stage of the lair with its boss and rewards. */
export class HangoutsMain extends UIPanel<Hangouts_MainUI> {
  static readonly _name = 'HangoutsMain';
  static readonly ress = Hangouts_MainUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;

  override afterInit(): void {
    const ui = new Hangouts_MainUI();
    this.ui = ui;
    const lair = m.hangouts_m;
    cellsOf(ui.list_monsterState, { draw: drawMarker });
    cellsOf(ui.list_gene, {
      draw: (cell, skillId: number) => set(cell.icon, { skin: m.st.getSkillItem(skillId)?.icon ?? '' }),
      tap: (skillId) => GameUtil.openSkillTip(skillId, true, { descParams: [1, 1] }),
    });
    const { center, right } = RichTextAlignType;
    RichTextUtil.setStyle(ui.passState, { width: ui.passState.width, fontSize: 22, color: '#ffffff', align: right });
    RichTextUtil.setStyle(ui.sweep_label, {
      width: ui.sweep_label.width,
      fontSize: 28,
      color: '#ffffff',
      bold: true,
      align: center,
    });
    const bind = EngineUtil.bindClickEvent;
    // When `isHeldByCopy` returns true, the request to enter is not sent.
    bind(ui.btn_challenge, () => !isHeldByCopy() && void lair.send_request_enter(lair.instanceid));
    bind(ui.btn_sweep, () => void lair.send_request_clear(() => this.showSweep()));
    bind(ui.btn_rank, () => void lair.send_request_rank());
    bind(ui.unlock_icon, () => void GameUtil.openItemsTip(lair.getUnlockCfg()?.item_unlock ?? 0));
    bind(ui.rule_tips, () => showRules(LanguageId.HANGOUTS_NOTICE, LanguageId.HANGOUTS_RULE_DES));
    bind(ui.look_variation, this.showVariations, this);
    for (const node of [ui.win_close, ui.win_mask]) bind(node, this.hideVariations, this);
  }

  override onLanguage(): void {
    const { _notice, _reward, _passRank, _passAchievement } = this.ui;
    _notice.text = text(LanguageId.HANGOUTS_NOTICE);
    _reward.text = text(LanguageId.COM_PASS_REWARD);
    _passRank.text = text(LanguageId.COM_RANK);
    _passAchievement.text = text(LanguageId.HANGOUTS_ACHIEVEMENT);
  }

  override afterShow(): void {
    const { spin, huapin } = this.ui;
    this.display?.show();
    // A variation window left open at the last visit must not reappear with the page.
    this.hideVariations();
    this.onUpdateUI();
    this.whileShown(NEW_DAY_EVENT, this.refetch);
    this.whileShown(RECONNECTED_EVENT, this.refetch);
    m.ueMgr.show(UEConst.UE_HANGOUT_SPIN, spin, ORIGIN);
    // The effect is hidden before it is shown again, so that each round begins with a new show.
    this.loopWhileShown(SCAN_EVERY, () => {
      m.ueMgr.hide(UEConst.UE_HUAPING, huapin);
      m.ueMgr.show(UEConst.UE_HUAPING, huapin, ORIGIN);
    });
    // Counterpart of the model and effects started above. An effect added to this method needs its
    // `hide` here.
    this.undoAtHide(() => {
      this.display?.hide();
      m.ueMgr.hide(UEConst.UE_HANGOUT_SPIN, spin);
      m.ueMgr.hide(UEConst.UE_HUAPING, huapin);
    });
  }

  /** The sweeps are counted by day, and another device may have made some. */
  private async refetch(): Promise<void> {
    // The page may have been closed while the answer was on its way, so it is redrawn only if it
    // is still shown and the fetch succeeded.
    if ((await m.hangouts_m.fetchProgress()) && this.isShow()) this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { stage, ui } = this;
    if (!stage) return;
    // The ids differ only when the `stage` getter fell back to the previous row. If 30 is the last
    // stage and `instanceid` is 31, the getter returns stage 30, and the page shows everything as
    // cleared.
    const isAllCleared = stage.id !== m.hangouts_m.instanceid;
    set(ui.btn_challenge, {
      label: isAllCleared ? '已通关' : text(LanguageId.HANGOUTS_CHALLAGE),
      gray: isAllCleared,
      mouseEnabled: !isAllCleared,
      x: stage.mop_able ? CHALLENGE_X.besideSweep : CHALLENGE_X.alone,
    });
    ui._passType.text = stage.name;
    ui._passnum.text = text(LanguageId.COM_LEVEL, stage.instance_lv);
    // At level 4 the markers 1 to 3 are cleared, 4 is next and 5 to 10 are ahead. Once all is
    // cleared the value moves one further, so a last level of 10 gives 11 and marker 10 counts as
    // cleared too.
    const next = stage.instance_lv + (isAllCleared ? 1 : 0);
    ui.list_monsterState.array = range(1, MARKERS + 1).map((number): Marker => {
      if (number === next) return 'next';
      return number < next ? 'cleared' : 'ahead';
    });
    ui.look_variation.visible = ui.variation.visible = stage.variation === 1;
    showStageRewards(ui.list_reward, stage);
    this.showUnlock();
    this.showSweep();
    this.showBoss(stage);
  }

  /** The next stage, or the last one once all are cleared. */
  private get stage(): Stage | undefined {
    const { instanceid } = m.hangouts_m;
    // The fallback relies on stage ids being consecutive.
    return stageRow(instanceid) ?? stageRow(instanceid - 1);
  }

  private get display() {
    return this.ui.model.getComponent(UID3ModelShowComp);
  }

  private showUnlock(): void {
    const { unlock_icon, unlock_frame, passUnlock, passState, _passUnlock } = this.ui;
    const unlock = m.hangouts_m.getUnlockCfg();
    // Without a further unlock the icon and both texts disappear together.
    unlock_icon.visible = passUnlock.visible = passState.visible = Boolean(unlock);
    if (!unlock?.item_unlock) return;
    const { frame, icon } = itemLook(unlock.item_unlock);
    unlock_frame.skin = frame;
    unlock_icon.skin = icon;
    _passUnlock.text = m.st.GetItemName(unlock.item_unlock);
    passState.innerHTML = `通关${colored(stageName(unlock), '#F9B45A')}解锁`;
  }

  /**
   * Also runs on its own after a sweep, so it sets the visibility of the button and the price
   * itself.
   */
  private showSweep(): void {
    const { stage } = this;
    const { btn_sweep, sweep_label, coin, coin_icon, coin_num } = this.ui;
    btn_sweep.visible = coin.visible = Boolean(stage?.mop_able);
    if (!stage?.mop_able) return;
    const made = m.hangouts_m.challenge_total;
    const [total, free] = [sweepsPerDay(stage), freeSweeps(stage)];
    // The price appears only once the free sweeps are used up.
    coin.visible = made >= free;
    if (made < free) {
      // Shows what is left of the free sweeps: with 2 free and 1 made it reads `1/2`.
      sweep_label.innerHTML = `免费扫荡(${colored(`${free - made}/${free}`, GREEN)})`;
      return;
    }
    // The price is looked up with the number of sweeps already made, so it has to be read again
    // after each one.
    const [currency, price] = sweepPrice(stage, made);
    coin_icon.skin = m.YMain.getCurrencyItemByType(currency)?.icon ?? '';
    coin_num.text = String(price);
    // Counts paid sweeps only. With 5 a day, 2 of them free and 3 made, it reads `2/3` in green.
    // After the fifth it reads `0/3` in red.
    sweep_label.innerHTML = `扫荡(${colored(`${total - made}/${total - free}`, made < total ? GREEN : RED)})`;
  }

  private showBoss(stage: Stage): void {
    const { monsterName, monsterLv, monsterSkill, monsterRes, list_gene } = this.ui;
    // The boss is the first entry of the first monster group. Its model and skills come from the
    // hero row that its `profession` points to.
    const boss = m.st.getMonster(stage.afk_monster[0]?.[0] ?? 0);
    const body = m.st.GetHeroData(boss?.profession ?? 0);
    monsterName.text = boss?.monstername ?? '';
    if (!body) return;
    this.display?.showMonsterModel(body.model_id ?? 0);
    monsterLv.text = stage.level ?? '';
    monsterSkill.text = stage.skill ?? '';
    monsterRes.text = stage.fight ?? '';
    const { skill_initi = [], skill_passive = [] } = body;
    // Skills whose type is 0 or missing, or that have no row, are not listed.
    const skills = [...skill_initi, ...skill_passive].filter((id) => (m.st.getSkillItem(id)?.skill_type ?? 0) > 0);
    list_gene.array = skills;
    EngineUtil.resetListWidth(skills.length, list_gene, MOST_SKILLS);
  }

  // ── The variation window ──

  private showVariations(): void {
    const { win_variation, win_mask, monster_vari, hero_vari, hero_attr } = this.ui;
    const { mon_variation = [], player_variation = [] } = this.stage ?? {};
    win_variation.visible = win_mask.visible = true;
    hero_attr.visible = player_variation.length > 0;
    // The hero section starts where the monster section ends, so the monster texts have to be
    // written and measured first. With section heights of 123 and 142, the hero section starts at
    // 60 + 123 = 183, and the window is 183 + 142 + 30 = 355 high.
    hero_attr.y = VARIATION.top + listSkills(monster_vari, mon_variation);
    // A hidden hero section adds no height. The monster section keeps its minimum height even with
    // no skills.
    const heroesHeight = hero_attr.visible ? listSkills(hero_vari, player_variation) : 0;
    win_variation.height = hero_attr.y + heroesHeight + VARIATION.bottom;
  }

  private hideVariations(): void {
    this.ui.win_variation.visible = this.ui.win_mask.visible = false;
  }
}

/**
 * The number comes from the position in the list, which matches because the markers are built from
 * 1 upwards without gaps.
 */
function drawMarker(cell: CellOf<Hangouts_MainUI['list_monsterState']>, marker: Marker, index: number): void {
  cell.icon.skin = markerSkins[marker];
  cell.yes.visible = marker === 'cleared';
  cell.front.visible = marker === 'next';
  cell.number.text = String(index + 1);
}

/** Writes one line for each skill and returns the height of that section. */
function listSkills(node: HtmlText, skillIds: readonly number[]): number {
  RichTextUtil.setStyle(node, { width: node.width, fontSize: 22, leading: 10, color: '#B2B2B2' });
  node.innerHTML = skillIds.map((id) => m.st.getSkillItem(id)?.desc ?? '').join('<br>');
  // Short texts still take the minimum height: a text of 50 points counts as 81, which makes the
  // section 123 high. A text of 100 points makes it 142.
  return VARIATION.headingHeight + Math.max(VARIATION.textHeight, node.contextHeight);
}
