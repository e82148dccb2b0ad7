/*
 * Builds item tips and the steps that add the data of one owned or worn piece to them.
 * `itemDetails` hands energy stones, armour parts and titles to their own builders; for other
 * items it queues the header, type-specific boxes, description and sources. It then awaits the
 * optional `extraStep`, passing it the attribute boxes, and calls `buildView` last. `bagStep` and
 * `wornStep` create such steps, which replace the config's attribute lines in those boxes with the
 * piece's real values and queue further rows.
 */
import { text } from '#src/Bus/Common/text';
import { ItemType } from '#src/config/itemKinds';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { queueAccess } from './access';
import { armourDetails } from './armourDetails';
import type { Lines } from './DetailNodes';
import type { DetailsView } from './DetailsView';
import type { AttributeBoxes, ExtraStep } from './detailTypes';
import { energyDetails } from './energyDetails';
import { sellOrSurTime } from './prices';
import { epithetDetails } from './titleDetails';

const TITLE = 2;
const RANDOM = '#5E99dB';

type Item = Tables['cfg_item'];

export interface ItemOptions {
  readonly extraStep?: ExtraStep | null;
  readonly showAccess?: boolean;
  readonly followUp?: (() => void) | null;
}

function randomLines(panel: DetailsView, equip: Tables['cfg_itemequip']): Lines {
  const { high_num = 0, high_attribute = [] } = equip;
  // If at least as many attributes are drawn as there are candidates, each is certain and is
  // listed with its value. Otherwise the result is unknown: 2 out of 5 gives two placeholder
  // lines.
  if (high_num >= high_attribute.length) return panel.attributeParse(high_attribute, RANDOM);
  return Array.from({ length: high_num }, () => ({ text: text(LanguageId.COM_RANDOM_ATT), color: RANDOM }));
}

/** Queues the type-specific rows above an item's description. Returns the boxes for the item's own attributes. */
function queueByKind(panel: DetailsView, item: Item): AttributeBoxes {
  const box = (title: number, lines: Lines) => panel.clipQueue(panel.comp_TextBox(text(title), lines), undefined, true);
  if (item.type === ItemType.TalentStone) {
    const attributes = m.st.table.cfg_talentStone.row(item.id)?.attributes;
    box(LanguageId.EQU_ATT_BASE, panel.attributeParse(attributes));
  }
  const equip = item.type === ItemType.Equipment ? m.st.getEquipItem(item.id) : undefined;
  // A talent stone's box is queued above but not returned, so an extra step can't change its
  // lines.
  if (!equip) return [];
  const base = equip.base_attribute?.length
    ? box(LanguageId.EQU_ATT_BASE, panel.attributeParse(equip.base_attribute))
    : undefined;
  const random = equip.high_attribute ? box(LanguageId.EQU_ATT_PROFECT, randomLines(panel, equip)) : undefined;
  return [base, random];
}

/** Except in a gift's description, a "#" that does not start a colour is a line break. */
const LINE_BREAK = /#(?![0-9a-f]{6})/gi;

/** A gift's description has its content between "#" and "#". */
function queueGift(panel: DetailsView, item: Item, description: string): string {
  // "A#B#C" gives A as the introduction and B as the text to return; C is not used. Without a "#",
  // `after` is undefined and the description is returned whole.
  const [before, after] = description.split('#');
  if (item.type !== ItemType.Gift || after === undefined) return description;
  panel.clipQueue(panel.comp_RichText(before ?? '')).x = 11;
  panel.comp_drop_item(item.dropid);
  return after;
}

export async function itemDetails(
  panel: DetailsView,
  item: Item,
  { extraStep, showAccess = true, followUp }: ItemOptions = {},
): Promise<DetailsView | undefined> {
  // These two kinds return here, so `extraStep` and `showAccess` have no effect on them.
  if (item.type === ItemType.EnergyStone) return energyDetails(panel, item, { followUp });
  if (item.type === ItemType.ArmourPart) return armourDetails(panel, item.id);
  panel.compsQueue(panel.comp_HeadBox(item.id));
  // `activation_id` may be a list or a single value; in a list, the first entry counts. It is used
  // as a title id only if `activation` is 2.
  const title = Array.isArray(item.activation_id) ? Number(item.activation_id[0]) : Number(item.activation_id);
  if (item.show_appearance && Number(item.activation) === TITLE) return epithetDetails(panel, title);

  // Runs before the line breaks are replaced below, because it needs the "#" characters that
  // delimit a gift's content.
  const richText = queueGift(panel, item, item.des1 || text(LanguageId.COM_NODES));
  const boxes = queueByKind(panel, item);
  // "a#b" becomes "a<br/>b", whereas the "#" of "#5E99dB" stays because six hex digits follow it.
  const description = panel.clipQueue(panel.comp_RichText(richText.replace(LINE_BREAK, '<br/>'), 5));
  description.x = 14;
  const access = showAccess ? queueAccess(panel, item, followUp) : undefined;
  // The description gets a line only if a sources box follows it, and that box gets one only if an
  // extra step may queue more.
  if (access) panel.setLine(description);
  if (extraStep) {
    if (access) panel.setLine(access);
    // Awaited so that the step's rows and changed lines are in place before the layout.
    await extraStep(boxes);
  }
  return panel.buildView();
}

/** Adds the refinement gains to the base attributes. */
function refined(base: readonly Pair[] = [], gains: readonly Pair[]): Pair[] {
  // The base list decides which attributes appear and in what order: base [[1, 100]] with gains
  // [[1, 20], [2, 5]] gives [[1, 120]].
  const more = new Map(gains);
  return base.map(([id, value]) => [id, value + (more.get(id) ?? 0)]);
}

/**
 * Returns a step that adds the own attributes and prices of an item in the bag or a storage. A composed piece may have
 * taken the slot of one that it was made of, so worn pieces are found, too.
 */
export function bagStep(panel: DetailsView, item: Item, instanceId: Id): ExtraStep {
  return async (boxes) => {
    const [base, random] = boxes;
    const goods = m.bag_m.getStackById(instanceId);
    if (!goods) {
      // The instance is not in a stack, so the player's heroes are searched for it. If one wears
      // it, `wornStep` takes over with the same boxes; if none does, nothing is added.
      const wearer = m.role_m.getRolesArr().find(({ equips }) => equips?.some(({ id }) => id === instanceId));
      if (wearer) await wornStep(panel, item, wearer.h_id)(boxes);
      return;
    }
    const equip = m.st.getEquipItem(item.id);
    if (equip) {
      const gains = goods.refine_attr.map(({ attr_id, attr_val }): Pair => [attr_id, attr_val]);
      const high = goods.high_arr.map(({ attr_id, attr_val }): Pair => [attr_id, attr_val]);
      // Replaces the lines built from config: the base values now include this piece's refinement,
      // and the random box lists the attributes it actually has.
      panel.changeLines(base, panel.attributeParse(refined(equip.base_attribute, gains)));
      panel.changeLines(random, panel.attributeParse(high, RANDOM));
    }
    await sellOrSurTime(item.id, instanceId, panel);
  };
}

/** Returns a step that adds the piece a hero wears in the item's slot, with all its upgrades. Other players' heroes count. */
export function wornStep(panel: DetailsView, item: Item, heroId: Id): ExtraStep {
  return async ([base, random]) => {
    const equip = m.st.getEquipItem(item.id);
    if (!equip) return;
    const own = m.role_m.getRoleEquipBySlot(heroId, equip.parts);
    // The player's own hero takes precedence; other players' equipment is searched by slot only if
    // that finds nothing.
    const worn = own ?? m.role_m.getOtherRoleEquipById(heroId)?.find(({ pos }) => pos === equip.parts);
    if (!worn) return;
    // A strengthening level without a config row gives undefined, and `insert` then skips both
    // boxes.
    const strong = m.st.table.cfg_itemequipstrengthen.row(worn.strg_num);
    const insert = (title: number, attributes?: readonly Pair[]): void => {
      if (!attributes) return;
      panel.clipQueue(panel.comp_TextBox(text(title), panel.attributeParse(attributes)), 1, true);
    };
    insert(LanguageId.EQU_ATT_STRONG, strong?.attribute);
    insert(LanguageId.EQU_ATT_ADDITION, strong?.addition as readonly Pair[] | undefined);
    const gains = worn.refine_attr.map(({ attr_id, attr_val }): Pair => [attr_id, attr_val]);
    const high = worn.att_list.map(({ att_id, att_value }): Pair => [att_id, att_value]);
    panel.changeLines(base, panel.attributeParse(refined(equip.base_attribute, gains)));
    panel.changeLines(random, panel.attributeParse(high, RANDOM));
    // Prices and remaining time are added for the player's own pieces only, not for those of other
    // players.
    if (own) await sellOrSurTime(item.id, worn.id, panel);
  };
}
