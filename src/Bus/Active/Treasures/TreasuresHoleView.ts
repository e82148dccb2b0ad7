/*
 * Presents one floor of the caves as a page: its number, its guardian with a 3D model, and its
 * reward. Each redraw reads the current cave afresh, once when the page appears and again on every
 * treasure change while it is shown, so no cave is stored in the view. The model component is
 * started before the first redraw and stopped when the page hides. A challenge only sends the
 * cave's id; the page moves on when the changed state arrives.
 */
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { giftRewards, showRewards } from '#src/Bus/Common/rewardCells';
import { showRules } from '#src/Bus/Common/showRules';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TreasuresHoleViewUI } from '#src/ui/scenes/Treasures/TreasuresHoleViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { currentCave, TREASURES_CHANGED_EVENT } from './treasureState';

/** Shows the current cave floor with its guardian and reward. */
export class TreasuresHoleView extends UIPanel<TreasuresHoleViewUI> {
  static readonly _name = 'TreasuresHoleView';
  static readonly ress = [
    ...TreasuresHoleViewUI.ress,
    'uiRes/imgs/img_cave_bg.png',
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  override afterInit(): void {
    this.ui = new TreasuresHoleViewUI();
    const { btn_challenge, btn_help } = this.ui;
    EngineUtil.bindClickEvent(btn_challenge, this.challenge, this);
    EngineUtil.bindClickEvent(btn_help, () => showRules(LanguageId.TREASURES, LanguageId.TREASURES_DES_1));
  }

  override afterShow(): void {
    this.model?.show();
    this.showCave();
    this.whileShown(TREASURES_CHANGED_EVENT, this.showCave);
  }

  override afterHide(): void {
    this.model?.hide();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  private challenge(): void {
    if (!isHeldByCopy()) void m.active_m.reqTreasuresStarChallage(currentCave()?.id ?? 0);
  }

  private get model() {
    return this.ui.img_model.getComponent(UID3ModelShowComp);
  }

  private showCave(): void {
    const next = currentCave();
    // When the state points at no row, as after the last floor is won, the last row of the table
    // stands in. The page then still shows that floor and its guardian, while `next` stays
    // undefined and switches the two boxes below to the cleared look.
    const cave = next ?? [...m.st.table.cfg_treasurecaves.rows.values()].at(-1);
    if (!cave) return;
    const { txt_floor, txt_monster, list_award, box_next, txt_cleared } = this.ui;
    box_next.visible = Boolean(next);
    txt_cleared.visible = !next;
    const keeper = m.st.getMonster(cave.boss_id[0]?.[0]);
    txt_floor.text = `第${cave.lv}层`;
    txt_monster.text = keeper?.monstername ?? '';
    const modelId = m.st.GetHeroData(keeper?.profession)?.model_id;
    if (modelId) this.model?.showMonsterModel(modelId);
    const rewards = giftRewards(cave.award?.[0]);
    // The width follows the number of rewards, so it is set anew for each floor.
    EngineUtil.resetListWidth(rewards.length, list_award);
    showRewards(list_award, rewards);
  }
}
