/*
 * Previews the current stage and starts its fight. On an update the content is filled in only if
 * the stage has changed, while the level requirement is checked each time and decides between the
 * start button and the upgrade button. Tapping an enemy opens its skills in another popup.
 */
import { Ease, Tween } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MatchDetailsViewUI } from '#src/ui/scenes/battle/MatchDetailsViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { StageRow } from '../manager/CurrentStage';
import { CommonRoleInfoView, type RoleLook } from './CommonRoleInfoView';
import { currencyReward, drawRewards, itemReward } from './rewards';

/**
 * Adds this class to the global `Views` interface. It affects types only and leaves nothing at
 * runtime.
 */
declare global {
  interface Views {
    MatchDetailsUIView: MatchDetailsUIView;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;
const MOST_REWARDS = 5;

/** Preview of a stage: its enemies, the first-clear reward and the start button. */
export class MatchDetailsUIView extends UIPanel<MatchDetailsViewUI> {
  static readonly _name = 'MatchDetailsUIView';
  static readonly ress = [...MatchDetailsViewUI.ress, common2];
  override layerType = LayerType.PopUpUILayer;

  /**
   * Id of the stage that the lists show. It is kept when the window hides, so reopening the same
   * stage does not fill them again.
   */
  private shownStage = 0;

  override afterInit(): void {
    this.ui = new MatchDetailsViewUI();
    const { btn_close, btn_fight, btn_level, list_enemy, list_award } = this.ui;
    EngineUtil.bindClickEvent(btn_close, this.onHide, this);
    EngineUtil.bindClickEvent(btn_fight, this.fight, this);
    EngineUtil.bindClickEvent(btn_level, this.goUpgrade, this);
    cellsOf(list_enemy, { tap: (boss: RoleLook) => void m.uiMgr.showAndUpdateUI(CommonRoleInfoView, boss) });
    drawRewards(list_award);
  }

  override onClickMask(): void {
    this.onHide();
  }

  override afterShow(): void {
    const { common_pop, btn_fight } = this.ui;
    // `fight` disables the button, so it has to be enabled again for the next showing.
    btn_fight.enabled = true;
    // `Tween.from` ends at the values the node has when it starts. Stopping an unfinished tween
    // and restoring full scale and opacity keeps the popup from ending half grown.
    Tween.clearAll(common_pop);
    common_pop.scale(1).alpha = 1;
    Tween.from(common_pop, { scaleX: 0, scaleY: 0, alpha: 0.3 }, 300, Ease.backOut);
  }

  override onUpdateUI(): void {
    const stage = m.st.getBattleItem(m.battle_m.getCurBattleId());
    if (!stage) return;
    if (stage.id !== this.shownStage) this.showStage(stage);
    this.shownStage = stage.id;
    // Runs even for an unchanged stage, because the characters may have gained levels since.
    this.checkLevel(stage);
  }

  private showStage({ dec, boss = [], item_firstawd = [], gold_firstawd = [] }: StageRow): void {
    const { title, dec: description, list_enemy, list_award, more_awards } = this.ui;
    title.text = m.battle_m.getCurBattleName();
    description.text = dec ?? '';
    // Only the first number of each entry is used, as the monster's id. Monsters without a name in
    // the table are left out.
    const enemies = boss.flatMap(([id]): RoleLook[] => {
      const name = m.st.getMonster(id)?.monstername;
      return name === undefined ? [] : [{ id, name, skin: m.st.getMonsterHeadIcon(id) }];
    });
    showRecords(list_enemy, ['name', 'skin'], enemies);
    EngineUtil.resetListWidth(enemies.length, list_enemy, enemies.length);
    // An amount is written only above 1: three of an item show `3`, a single one shows nothing.
    const items = item_firstawd.flatMap((pair) => itemReward(pair, pair[1] > 1 ? `${pair[1]}` : '') ?? []);
    const rewards = [...items, ...gold_firstawd.map((pair) => currencyReward(pair))];
    list_award.array = rewards;
    EngineUtil.resetListWidth(rewards.length, list_award, MOST_REWARDS);
    // The list holds all rewards but is at most five wide: with 5 the hint is hidden, with 6 it
    // appears.
    more_awards.visible = rewards.length > MOST_REWARDS;
  }

  private checkLevel({ open_lv }: StageRow): void {
    const { btn_fight, btn_level, label_level } = this.ui;
    // An `open_lv` of [3, 20] asks for three characters of level 20. Without one, zero characters
    // are needed and the stage is open.
    const [heroes, level] = open_lv ?? [0, 0];
    const isOpen = m.role_m.lvNum(level) >= heroes;
    btn_fight.visible = isOpen;
    btn_level.visible = label_level.visible = !isOpen;
    label_level.text = heroes === 1 ? `${level}级开启` : `${heroes}个角色达到${level}级开启`;
  }

  private fight(): void {
    if (isHeldByCopy()) return;
    // Disabled at once, so that a second tap does not start the battle twice.
    this.ui.btn_fight.enabled = false;
    void m.battle_m.startBattle();
    this.onHide();
  }

  private goUpgrade(): void {
    this.onHide();
    void m.YMain.showExpPool();
  }
}
