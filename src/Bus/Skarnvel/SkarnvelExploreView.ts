/*
 * Draws the home page from the manager's home record, which this view reads afresh instead of
 * keeping a copy. While shown, it subscribes to the patrol and energy pushes and redraws the
 * patrol once a second; hiding ends the subscriptions and removes the effects. onUpdateUI redraws
 * the whole page after a push or a refetch and also plans a refetch for the moment the patrol
 * ends. Tapping an event marker opens the event panel, whose confirmation either starts a battle
 * or sends the event to the server.
 */
import { sumBy } from 'es-toolkit';
import { Box, findLastIndex, Image, NodeEvent, set } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import {
  EXPLORATION_COPY,
  ExplorationSetting,
  PatrolEventType,
  patrolSlots,
  settingEntries,
} from '#src/config/exploration';
import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_event_list, Pt_Goods, Sc_10600001 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkarnvelExploreViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelExploreViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { SkarnvelAwardView } from './SkarnvelAwardView';
import { SkarnvelEventView } from './SkarnvelEventView';
import { SkarnvelExploreModel } from './SkarnvelExploreModel';
import { SkarnvelHandView } from './SkarnvelHandView';
import { asItemList, picture, showPreview } from './skarnvelTypes';

declare global {
  interface Views {
    SkarnvelExploreView: SkarnvelExploreView;
  }
}

/** The effect of the reward box by its level. Level 1 has none. */
const ue_dic: Readonly<Record<number, number>> = {
  2: UEConst.UE_SKARN_HAND_BOX1,
  3: UEConst.UE_SKARN_HAND_BOX2,
  4: UEConst.UE_SKARN_HAND_BOX3,
  5: UEConst.UE_SKARN_HAND_BOX4,
  6: UEConst.UE_SKARN_HAND_BOX5,
};

/**
 * Adds up all amounts regardless of the kind of goods and finds the last threshold reached. With
 * made-up thresholds of 10, 50 and 100, a total of 60 reaches index 1 and gives level 2, while
 * totals of 5 and 10 both give level 1. The thresholds have to be in ascending order.
 */
function boxLevel(goods: readonly Pt_Goods[]): number {
  const total = sumBy(goods, ({ num }) => num);
  const thresholds = settingEntries(m.st.table, ExplorationSetting.boxLevels);
  return (
    1 +
    Math.max(
      0,
      findLastIndex(thresholds, ([least = 0]) => least <= total),
    )
  );
}

/** The home page: the patrol map with its events and reward box, and the entry to the run. */
export class SkarnvelExploreView extends UIPanel<SkarnvelExploreViewUI> {
  static readonly _name = 'SkarnvelExploreView';
  static readonly ress = SkarnvelExploreViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Refetching replaces the record in the manager, so a stored reference would go stale.
   */
  static get data(): Sc_10600001 | undefined {
    return m.skarnvel_m.home;
  }

  /** All markers created so far. The first ones show the events, in order. */
  private readonly show_list: Box[] = [];

  override afterInit(): void {
    this.ui = new SkarnvelExploreViewUI();
    const { btn_hand, award_box, helpBtn, btn_challenge, list } = this.ui;
    EngineUtil.bindClickEvent(btn_hand, () => m.uiMgr.showUI(SkarnvelHandView));
    EngineUtil.bindClickEvent(award_box, () => m.uiMgr.showUI(SkarnvelAwardView));
    EngineUtil.bindClickEvent(helpBtn, () => showRules(LanguageId.SKARNVEL_RULE, LanguageId.SKARNVEL_RULE_DES));
    EngineUtil.bindClickEvent(btn_challenge, this.challenge, this);
    asItemList(list);
    showPreview(list, m.st.table.cfg_instance.row(EXPLORATION_COPY)?.award_preview ?? []);
  }

  override afterShow(): void {
    const mode = m.skarnvel_m;
    this.ui.hand_head.skin = m.st.GetHeroHeadRes(m.role_m.getRoleByIndex(0)?.role_id) ?? '';
    this.loopWhileShown(1000, this.drawPatrol);
    // Subscribed only while the page is shown; afterHide has to undo both.
    mode.onHandUpdate();
    mode.onUpdateEnergy();
    this.onUpdateUI();
  }

  override afterHide(): void {
    m.skarnvel_m.offHandUpdate();
    m.skarnvel_m.offUpdateEnergy();
    m.ueMgr.removeAll(this.ui.hand_map);
    m.ueMgr.removeAll(this.ui.award_box);
  }

  /**
   * Does nothing until a home record has arrived. It can run many times during one showing, so the
   * drawing methods it calls reuse or clear what they drew before.
   */
  override onUpdateUI(): void {
    const home = SkarnvelExploreView.data;
    if (!home) return;
    this.onUpdateEnergy(home.energy);
    // Shows the stage before the current one: a current_id of 8 is displayed as 7.
    this.ui.r_value.text = `${home.current_id - 1}关`;
    this.ui.is_over.visible = !m.skarnvel_m.isCopyEnd(home.current_id);
    this.drawMarkers(home.event_list);
    this.drawPatrol();
    // The next patrol may have started automatically by then.
    if (home.remain_time > 0) this.delayWhileShown(1000 * home.remain_time, m.skarnvel_m.refreshHome);
    this.drawBox(home);
  }

  /**
   * Also called directly by the energy push, which changes this number without redrawing markers
   * or the box.
   */
  onUpdateEnergy(energy: number): void {
    this.ui.e_value.text = String(energy);
  }

  /**
   * A run whose current stage has no table row is already complete, so the player gets a tip
   * instead of setting out.
   */
  private challenge(): void {
    const mode = m.skarnvel_m;
    if (mode.home && mode.isCopyEnd(mode.home.current_id))
      D2TweenEffectUtil.showTipsDownToUp('今日副本已通关', 26, false);
    else void mode.setOut();
  }

  // ── The patrol ──

  private drawPatrol(): void {
    // A missing record counts as no time left, which hides the path and the running effect.
    const secondsLeft = SkarnvelExploreView.data?.remain_time ?? 0;
    const { hand_bg, hand_path, hand_map, hand_time } = this.ui;
    const isRunning = secondsLeft > 0;
    hand_bg.visible = isRunning;
    hand_path.visible = isRunning;
    hand_time.text = `剩余巡逻时间：${FormatUtil.showHMS2(secondsLeft)}`;
    // The centre of the map, moved down by 150: a map of 600 by 400 gives x 300 and y 350.
    const place = { x: hand_map.width / 2, y: hand_map.height / 2 + 150 };
    if (isRunning) m.ueMgr.show(UEConst.UE_SKARN_HAND_RUN, hand_map, place);
    else m.ueMgr.hide(UEConst.UE_SKARN_HAND_RUN, hand_map);
  }

  /**
   * The previous effect is removed first, since the level may have changed. The box stays visible
   * during a patrol even when empty, and afterwards only while goods remain.
   */
  private drawBox({ remain_time, goods_list }: Sc_10600001): void {
    const { award_box, box_icon } = this.ui;
    m.ueMgr.removeAll(award_box);
    award_box.visible = remain_time > 0 || goods_list.length > 0;
    const level = boxLevel(goods_list);
    box_icon.skin = picture(`img_expedition_box_0${level}.png`);
    const effect = ue_dic[level];
    // Level 3 shows picture 03 with effect BOX2. A level without an entry, such as 1, shows the
    // picture alone.
    if (effect) m.ueMgr.show(effect, award_box, { x: award_box.width / 2, y: award_box.height / 2 - 35 });
  }

  // ── Events ──

  private drawMarkers(events: readonly Pt_event_list[]): void {
    // Markers are reused, not destroyed. If five exist and three events arrive, the last two stay
    // hidden.
    for (const marker of this.show_list) marker.visible = false;
    for (const [place, { index, event_id }] of events.entries()) {
      const marker = this.show_list[place] ?? this.addMarker();
      // The event's index counts from 1, so index 3 uses patrolSlots[2]. An index outside the
      // table falls back to the first slot.
      const [x, y] = patrolSlots[index - 1] ?? patrolSlots[0];
      set(marker, { x, y, visible: true, name: `event_${event_id}` });
      // A reused marker still has the handler of its former event, which would otherwise open as
      // well.
      marker.offAll(NodeEvent.CLICK);
      marker.on(NodeEvent.CLICK, this, () => this.openEvent(event_id));
    }
  }

  /**
   * Appends the marker to show_list, where drawMarkers finds it at the same place next time.
   */
  private addMarker(): Box {
    const marker = set(new Box(), { width: 64, height: 84 });
    marker.addChild(set(new Image(), { skin: picture('lab_expedition_02.png') }));
    marker.addChild(set(new Image(), { skin: picture('icon_expedition_01.png'), x: 15, y: 10 }));
    this.show_list.push(this.ui._main_box.addChild(marker));
    return marker;
  }

  /**
   * The callback runs only on confirmation. A battle leaves the page through setOut with the event
   * id, which skips the stage request; other events are sent to the server while the page stays.
   */
  private openEvent(event_id: number): void {
    const row = m.skarnvel_m.getExpeditionEvent(event_id);
    const cb = async (): Promise<void> => {
      if (row?.type === PatrolEventType.battle) await m.skarnvel_m.setOut(event_id);
      else await SkarnvelExploreModel.reqHandEvent(event_id);
    };
    void m.uiMgr.showAndUpdateUI(SkarnvelEventView, { type: 2, event_id, cb });
  }
}
