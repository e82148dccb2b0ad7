/*
 * Fills the preview part of a recipe's window with a name, bonuses, skills and a 3D model.
 * `mechaOf` and `mountOf` read different tables but return the same `Appearance`, so `show` can
 * draw both in one way. `show` sets every label and list anew, because the nodes are reused from
 * one recipe to the next, and `hide` only switches off the model display.
 */
import type { DisplayNode, Image, Label } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList, RecordOf } from '#src/ui/children';
import { ComposeType } from './ComposeConst';

const ACTIVE = '#2ce309';
const INACTIVE = '#FD3F3F';

/**
 * The nodes used here. The page passes its whole UI, which has to contain them under these names.
 */
interface PreviewNodes {
  readonly contentSpecial: DisplayNode;
  readonly box_model: Image;
  readonly label_name: Label;
  readonly label_active: Label;
  readonly lab_attr: Label;
  readonly list_attr: CellList<{ name: Label; add: Label }>;
  readonly lab_skill: Label;
  readonly list_skill: CellList<{ icon: Image }>;
}

interface Appearance {
  readonly name: string;
  readonly model?: number;
  readonly attributes: readonly Pair[];
  readonly skills: readonly number[];
  /** Mounts only: whether the player owns it. */
  readonly isActive?: boolean;
}

/** Mechas are pieces of equipment. */
function mechaOf(itemId: number): Appearance | undefined {
  const piece = m.st.getEquipItem(itemId);
  if (!piece) return undefined;
  // `isActive` stays unset for mechas, which hides the ownership label in `show`.
  const { name, mode: model, base_attribute: attributes, equip_skill: skills = [] } = piece;
  return { name, model, attributes, skills };
}

function mountOf(itemId: number): Appearance | undefined {
  // The first `activation_id` of the item is the key in `cfg_ride`. If the item or the id is
  // missing, row 0 is looked up.
  const row = m.st.table.cfg_ride.row(m.st.GetItemData(itemId)?.activation_id?.[0] ?? 0);
  if (!row) return undefined;
  const { ride_id, ride_name: name, ride_mode_id: model, ride_attribute: attributes, ride_skill_id } = row;
  const isActive = m.ride_m.getRideItem().some((ride) => ride.ride_id === ride_id);
  return { name, model, attributes, skills: idsOf(ride_skill_id), isActive };
}

/**
 * Accepts a cell that is empty, a single value or a list: `undefined` gives `[]`, `7` gives `[7]`,
 * and `['7', 8]` gives `[7, 8]`.
 */
const idsOf = (cell: unknown): number[] => [cell ?? []].flat().map(Number);

/** Previews the mecha or mount that a recipe makes, with its bonuses. */
export class Preview {
  constructor(private readonly nodes: PreviewNodes) {
    cellsOf(nodes.list_skill, {
      tap: ({ id }: { readonly id: number }) => void m.ride_m.showSkillDescPop(id),
    });
  }

  show(itemId: number, kind: number): void {
    // Every type other than `WING` is treated as a mount.
    const isMecha = kind === ComposeType.WING;
    const shown = isMecha ? mechaOf(itemId) : mountOf(itemId);
    const { label_name, label_active, lab_attr, lab_skill, list_attr, list_skill } = this.nodes;
    lab_attr.text = m.st.getLanguage(isMecha ? LanguageId.COMPOSE_WING_ATTR : LanguageId.COMPOSE_RIDE_ATTR);
    lab_skill.text = m.st.getLanguage(isMecha ? LanguageId.COMPOSE_WING_SKILL : LanguageId.COMPOSE_RIDE_SKILL);
    // An unknown item falls back to an empty name and empty lists, so nothing from the previous
    // recipe remains in them.
    const { name = '', model, attributes = [], skills = [], isActive } = shown ?? {};
    label_name.text = name;
    // Compared with `undefined`, since `false` is a real answer: a mount that the player does not
    // own still shows the label, in the inactive color.
    label_active.visible = isActive !== undefined;
    label_active.text = m.st.getLanguage(isActive ? LanguageId.COMPOSE_HAS_ACTIVE : LanguageId.COMPOSE_NOT_ACTIVE);
    label_active.color = isActive ? ACTIVE : INACTIVE;
    lab_skill.visible = skills.length > 0;
    list_skill.array = skills.map((id) => ({ id, icon: m.st.getSkillSkin(id) ?? '' }));
    // Mount bonuses get this prefix before the attribute's name; mecha bonuses get none.
    const everyone = isMecha ? '' : m.st.getLanguage(LanguageId.COMPOSE_ALL_ROLE);
    // Each pair is an attribute id and its value. If the formatter returns nothing, the plain
    // value is used, so 50 becomes `+50`.
    list_attr.array = attributes.map(([id, value]): RecordOf<typeof list_attr> => {
      const row = m.st.getAttrDataById(id);
      return {
        name: everyone + (row?.display_name ?? ''),
        add: `+${FormatUtil.returnValOfType(value, row?.display_rule) ?? value}`,
      };
    });
    const url = model && m.st.getModelRes(model);
    // `hide` ran when the previous window closed, so the display has to be switched on again.
    this.display?.show();
    if (!url) return;
    // Mechas are shown as gear on the back, mounts as a model of their own.
    if (isMecha) this.display?.showBackGear(url);
    else this.display?.showModel(url);
  }

  hide(): void {
    this.display?.hide();
  }

  /**
   * Looked up on each use. If the node lacks the component, the optional calls do nothing and the
   * texts are still drawn.
   */
  private get display(): UID3ModelShowComp | undefined {
    return this.nodes.box_model.getComponent(UID3ModelShowComp);
  }
}
