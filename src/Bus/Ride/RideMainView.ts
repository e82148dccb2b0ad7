/*
 * Shows the mounts in a list with the details of the chosen one, and offers the action that fits
 * it: ride, get off, or find the card that activates it. `load` builds the rows from the tables
 * and the server's list, `choose` fills in the details, and `showState` sets what depends on
 * riding and ownership. The ride button only sends a request through `m.ride_m`; the module calls
 * `rideCallback` once the server has agreed. The selection is compared by object identity, so it
 * must be renewed whenever the rows are rebuilt.
 */
import { sortBy } from 'es-toolkit';
import { showRules } from '#src/Bus/Common/showRules';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import { rareTextSrc } from '#src/config/quality';
import { PROP_SHOP_VIEW_ID } from '#src/config/viewIds';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { RideMainViewUI } from '#src/ui/scenes/Ride/RideMainViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GARAGE, rideFiles, SIDE_VIEW, teamGain } from './mountCells';
import { RIDE_CONST } from './rideConst';

declare global {
  interface Views {
    RideMainView: RideMainView;
  }
}

type RideIconCell = CellOf<RideMainViewUI['ride_icon_list']>;

const DEFAULT_ICON = 'uiRes/ride/img_car_icon01.png';
const STATE_RIDE = 1;
const STATE_UNRIDE = 0;

/**
 * A table row joined with the player's state. Only `rideState` changes in place; a change of
 * ownership shows after `load` has built new objects.
 */
interface Mount {
  readonly id: number;
  readonly row: Tables['cfg_ride'];
  readonly bActiviedState: boolean;
  /** The item that activates it. */
  readonly card?: Tables['cfg_item'];
  rideState: number;
}

interface Skill {
  readonly id: number;
  readonly icon: string;
}

/** Lists all mounts and lets the player ride one. */
export class RideMainView extends UIPanel<RideMainViewUI> {
  static readonly _name = RIDE_CONST.viewKey.mainView;
  static readonly ress = [...RideMainViewUI.ress, GARAGE, ...rideFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private mounts: Mount[] = [];
  /**
   * Must be an element of `mounts`, because `drawMount` compares the objects and not their ids.
   */
  private chosen: Mount | undefined;
  /** The id of the mount that the player has tapped; undefined while the page shows the ridden one. */
  private tapped: number | undefined;

  override afterInit(): void {
    this.ui = new RideMainViewUI();
    const { ride_icon_list, list_skill, btn_ride, box_buy, rule_tips } = this.ui;
    cellsOf(ride_icon_list, {
      draw: (cell, { mount }: { readonly mount: Mount }) => this.drawMount(cell, mount),
      tap: ({ mount }) => {
        // Only a tap sets this. `load` also calls `choose`, and its default choice must not count
        // as the player's.
        this.tapped = mount.id;
        this.choose(mount);
      },
    });
    cellsOf(list_skill, {
      draw: (cell, item: Skill) => {
        cell.icon.skin = item.icon;
      },
      tap: ({ id }: Skill) => void m.ride_m.showSkillDescPop(id),
    });
    EngineUtil.bindClickEvent(btn_ride, this.drive, this);
    EngineUtil.bindClickEvent(box_buy, this.findCard, this);
    EngineUtil.bindClickEvent(rule_tips, () => showRules(LanguageId.RIDE_RULE, LanguageId.RIDE_RULE_DES_1));
  }

  override afterShow(): void {
    const { back_effect_pos, ride_icon_list } = this.ui;
    m.ueMgr.hide(UEConst.UE_RIDE_BACKGROUD, back_effect_pos);
    m.ueMgr.show(UEConst.UE_RIDE_BACKGROUD, back_effect_pos, { x: 0, y: 20 });
    this.display?.show();
    // Cleared before `load`, so that the page opens on the first row, which is the ridden mount if
    // there is one.
    this.tapped = undefined;
    this.load();
    ride_icon_list.scrollTo(0);
    this.whileShown(RECONNECTED_EVENT, this.refetch);
  }

  private load(): void {
    this.mounts = allMounts();
    this.drawList();
    // The rows are new objects, so the former choice is found again by its id. Without a tap, or
    // if that id is gone, the first row is taken.
    const shown = this.mounts.find(({ id }) => id === this.tapped) ?? this.mounts[0];
    if (shown) this.choose(shown);
  }

  /** Another device may have changed mounts. */
  private async refetch(): Promise<void> {
    await m.ride_m.model.reqRideInfo();
    const ridden = (mounts: readonly Mount[]) => mounts.find(({ rideState }) => rideState === STATE_RIDE)?.id;
    // `this.mounts` still holds the state from before the request, while `allMounts` reads the new
    // reply. The page may have been closed during the wait. If the same mount is still ridden, the
    // page is left alone.
    if (this.isShow() && ridden(allMounts()) !== ridden(this.mounts)) this.load();
  }

  override afterHide(): void {
    this.display?.hide();
    m.ueMgr.hide(UEConst.UE_RIDE_BACKGROUD, this.ui.back_effect_pos);
  }

  /** `state` is 1 if the mount is now ridden, otherwise 0. Only one is ridden at a time. */
  rideCallback(rideId: number, state: number): void {
    // With (5, 1) mount 5 becomes ridden and all others are cleared; with (5, 0) none is ridden.
    // The objects are kept, so `chosen` stays valid, and the order of the list does not change
    // until the next `load`.
    for (const mount of this.mounts) mount.rideState = mount.id === rideId ? state : STATE_UNRIDE;
    this.drawList();
    if (this.chosen) this.showState(this.chosen);
  }

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.hero_show_box.getComponent(UID3ModelShowComp);
  }

  // ── The list ──

  private drawList(): void {
    this.ui.ride_icon_list.array = this.mounts.map((mount) => ({
      mount,
      name: mount.row.ride_name,
      icon: mount.row.ride_icon || DEFAULT_ICON,
    }));
  }

  private drawMount(cell: RideIconCell, mount: Mount): void {
    const { row, rideState, bActiviedState } = mount;
    // A missing rarity counts as 1, and a rarity without a colour gets the colour of 1.
    cell.name.color = rareTextSrc[Number(row.ride_rare ?? 1)] ?? rareTextSrc[1]!;
    cell.icon.gray = !bActiviedState;
    cell.tag.visible = rideState === STATE_RIDE;
    const ground = mount === this.chosen ? 'ty_clip_select_01' : 'ty_lab_quality';
    cell.img_bg.skin = `uiRes/common2/${ground}.png`;
  }

  // ── The selection ──

  private choose(mount: Mount): void {
    // Must be set before the refresh below, since `drawMount` reads it to highlight the cell.
    this.chosen = mount;
    m.ride_m.setCurChooseRideId(mount.id);
    this.ui.ride_icon_list.refresh();
    const { ride_name, ride_attribute, ride_skill_id, ride_mode_id } = mount.row;
    const { label_ride_name, list_attr, list_skill } = this.ui;
    label_ride_name.text = ride_name;
    showRecords(list_attr, ['name', 'add'], ride_attribute.map(teamGain));
    // The column may be empty, a single id or a list: nothing gives [], 7 gives [7], and [7, 8]
    // stays as it is.
    list_skill.array = [ride_skill_id ?? []].flat().map((cell): Skill => {
      const id = Number(cell);
      return { id, icon: m.st.getSkillSkin(id) ?? '' };
    });
    const model = m.st.getModelRes(ride_mode_id);
    // For a mount without a model resource, `showModel` is not called.
    if (model) this.display?.showModel(model);
    UIModelShowScene.ins().rotateEuler(SIDE_VIEW);
    this.showState(mount);
  }

  /**
   * Kept apart from `choose` so that `rideCallback` can update the buttons and labels without
   * loading the model again.
   */
  private showState(mount: Mount): void {
    const { rideState, bActiviedState, card } = mount;
    const { label_active, btn_ride, box_buy, txt_source, img_riding } = this.ui;
    const isDriven = rideState === STATE_RIDE;
    const { RIDE_BTN_HAS_ACTIVE, RIDE_BTN_NOT_ACTIVE, RIDE_BTN_OFF_RIDE, RIDE_BTN_RIDE } = LanguageId;
    label_active.text = m.st.getLanguage(bActiviedState ? RIDE_BTN_HAS_ACTIVE : RIDE_BTN_NOT_ACTIVE);
    label_active.color = bActiviedState ? ColorConst.COLOR_GREEN : ColorConst.COLOR_RED;
    // The ride button and the box that leads to the card exclude each other: one is for owned
    // mounts, the other for the rest.
    btn_ride.visible = bActiviedState;
    btn_ride.label = m.st.getLanguage(isDriven ? RIDE_BTN_OFF_RIDE : RIDE_BTN_RIDE);
    box_buy.visible = !bActiviedState;
    // The order of the cases must match `findCard`, so that the text names the place to which a
    // tap leads: first the bag, then the shop, then the source given by the card.
    txt_source.text = hasCard(mount) ? '背包' : isSold(mount) ? '道具商城' : (card?.access ?? '');
    img_riding.visible = isDriven;
  }

  private drive(): void {
    if (!this.chosen) return;
    const { id, rideState } = this.chosen;
    // Nothing changes on the page here. The new state arrives through `rideCallback`, and after a
    // refusal the old one stays.
    if (rideState === STATE_RIDE) void m.ride_m.reqOffRide(id);
    else void m.ride_m.reqRide(id);
  }

  /** Leads to the card that activates the chosen mount. */
  private findCard(): void {
    if (!this.chosen) return;
    const { card } = this.chosen;
    // A card in the bag comes before the shop, so a player who already owns one is not sent to buy
    // another. Without any card the tap does nothing.
    if (hasCard(this.chosen)) {
      this.onHide();
      void m.bag_m.showBag();
    } else if (isSold(this.chosen)) {
      this.onHide();
      void m.shop.showPropShopView(card?.id);
    } else if (card) void GameUtil.openItemsTip(card.id);
  }
}

const hasCard = ({ card }: Mount): boolean => card !== undefined && m.bag_m.getNumByTabId(card.id) > 0;
const isSold = ({ card }: Mount): boolean => card?.acquire?.includes(PROP_SHOP_VIEW_ID) ?? false;

/** Returns all mounts: the ridden one first, then the other owned ones. */
function allMounts(): Mount[] {
  // Maps the id of each owned mount to its state. A missing key means that the mount is not owned,
  // while state 0 means owned but not ridden.
  const owned = new Map(m.ride_m.getRideItem().map(({ ride_id, state }) => [ride_id, state]));
  // Maps the id of a mount to the item that activates it. Only the first activation id of an item
  // counts, and if several items activate the same mount, the last one in the table wins.
  const cards = new Map(
    [...m.st.table.cfg_item.rows.values()].flatMap((item) =>
      item.activation === 1 && item.activation_id?.[0] ? [[item.activation_id[0], item]] : [],
    ),
  );
  const mounts = [...m.st.getAllRideItem().values()].map(
    (row): Mount => ({
      id: row.ride_id,
      row,
      bActiviedState: owned.has(row.ride_id),
      card: cards.get(row.ride_id),
      rideState: owned.get(row.ride_id) ?? STATE_UNRIDE,
    }),
  );
  // Smaller keys come first: -1 for the ridden mount before 0, then `false` for owned before
  // `true`, then the id. With 3 not owned, 5 owned and 8 ridden, the order is 8, 5, 3.
  return sortBy(mounts, [({ rideState }) => -rideState, ({ bActiviedState }) => !bActiviedState, 'id']);
}
