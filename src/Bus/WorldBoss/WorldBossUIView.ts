/*
 * Shows the page of world bosses with the player's fatigue, and takes the player from there to a
 * boss. Each update of the boss data also redraws the fatigue. The start button runs through the
 * refusals, then enters the safe zone, and the walk to the boss begins once that has opened.
 */
import { set } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRules } from '#src/Bus/Common/showRules';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { LanguageId } from '#src/config/LanguageId';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossViewUI } from '#src/ui/scenes/BossCopy/WorldBossViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { boardAtlases, WorldBossBoard } from './WorldBossBoard';

declare global {
  interface Views {
    WorldBossUIView: WorldBossUIView;
  }
}

const fatigueColor = { rested: '#E5E5E5', tired: '#FD3F3F' };

/** The page of the world bosses. */
export class WorldBossUIView extends WorldBossBoard<WorldBossViewUI> {
  static readonly _name = 'WorldBossUIView';
  static readonly ress = [...WorldBossViewUI.ress, ...boardAtlases];
  override layerType = LayerType.UseCommonTabViewLayer;
  override isPage = true;
  protected override readonly showsClasses = false;

  override afterInit(): void {
    this.ui = new WorldBossViewUI();
    this.initBoard();
    EngineUtil.bindClickEvent(this.ui.rule_tips, showRule);
    EngineUtil.bindClickEvent(this.ui.btn_vip, openVipFunctions);
  }

  override afterShow(): void {
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.WorldBoss);
    this.showFatigue();
    super.afterShow();
  }

  override afterHide(): void {
    super.afterHide();
    m.wboss_m.offListenWorldBossInfo();
  }

  protected override onBossInfo(): void {
    super.onBossInfo();
    this.showFatigue();
  }

  protected override showFatigue(): void {
    // isPLfull is called without its object here, so it must not rely on a `this` set by the call.
    const { wbPlVal, wbMaxPlVal, isPLfull } = m.wboss_m;
    // Caps the shown value at the maximum, so a fatigue of 3 with a limit of 2 reads 2/2.
    set(this.ui.plVal, {
      text: `${Math.min(wbPlVal, wbMaxPlVal)}/${wbMaxPlVal}`,
      color: isPLfull() ? fatigueColor.tired : fatigueColor.rested,
    });
  }

  protected override giveUp(): void {
    m.common_tab.hideETabView();
  }

  protected override enter(): void {
    const { wboss_m } = m;
    const { row } = this;
    // Full fatigue ends the attempt here, whereas the list in the safe zone only shows the tip.
    if (wboss_m.isPLfull()) showRefusal('疲劳值已满');
    else if (!row) showRefusal('参数错误');
    else if (wboss_m.isCD(row.id)) showRefusal('副本冷却中');
    else if (wboss_m.isCanEnter(row)) showRefusal('等级不足');
    else if (!isHeldByCopy()) {
      wboss_m.BW_tabData = row;
      m.common_tab.hideETabView();
      // Set before the safe zone opens, because leaving it is refused without a copy id, even if
      // the walk never starts.
      wboss_m.cur_copy_id = row.id;
      // The callback runs only after a successful entry, so a failed one starts no walk.
      void wboss_m.maincityEntrySafeZone(() => wboss_m.gotoWorldBoss(row.id, row.boss_id[0]));
    }
  }
}

const showRule = (): void => showRules(LanguageId.WORLD_BOSS_RULE, LanguageId.WORLD_BOSS_RULE_DES_1);

const openVipFunctions = (): void =>
  void m.vip.openVipFuntion(ECopy.WorldBoss, (copy, record) => {
    // Takes over the changed setting at once, so the next fight buys inspires by it. Records of
    // other copies or functions are ignored.
    if (copy === ECopy.WorldBoss && record.type === EVipFunction.AUTON_INSPIRE) m.wboss_m.autoInspire = record;
  });
