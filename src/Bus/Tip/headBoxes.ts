/*
 * Fills the header boxes at the top of tips. The functions for items, skills and armour parts each
 * look up config rows, turn them into a `Head` and pass it to `fillHead`, which writes it to the
 * box's nodes. An unknown id returns early and leaves the box as it was. Text and skins that a
 * `Head` omits are written as empty or derived values, so they don't linger from an earlier fill.
 */
import { type Box, type HtmlText, type Image, type Label, set } from '#engine';
import { showRank, showStars } from '#src/Bus/Common/geneLook';
import { text } from '#src/Bus/Common/text';
import { ItemType } from '#src/config/itemKinds';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { childrenOf, type NodeWith } from '#src/ui/children';
import type { DetailsViewUI } from '#src/ui/scenes/Tip/DetailsViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import type { SkillContext } from './detailTypes';

const SKILL_FRAME = 'uiRes/common2/lab_genes_01.png';
/** Key of the tactics page, whose skill tips also show the next skill. */
export const TACTICS = 'TacticsMain';
const GENE_FUSE = 'GeneFuseUIView';

/** Position of the name: at the top, or beside the middle of the picture if nothing else is shown. */
const NAME_Y = { aboveNotes: 12, alone: 45 };

const white = '#E5E5E5';
const red = '#FD3F3F';

/** The contents of a tip's header. */
export interface Head {
  /** The icon's frame. The header's background is chosen to match it. */
  readonly frame: string;
  /**
   * Skin of the header's background. If omitted, it is derived from `frame`, so set it when the
   * two should not match.
   */
  readonly band?: string;
  readonly frameSize: readonly [width: number, height: number];
  readonly icon: string;
  readonly name: string;
  readonly nameColor?: string;
  readonly type?: string;
  readonly typeColor?: string;
  readonly condition?: string;
  readonly conditionColor?: string;
  readonly stars?: number;
}

/**
 * Turns "a/b.png" into "a/b_bg.png". An empty frame stays empty.
 */
const bandOf = (frame: string): string => frame.replace('.png', '_bg.png');

/** The header of an armour part has no type and no condition. */
type HeadBox = NodeWith<{
  /**
   * Gets the band, while `img_bg` gets the icon's frame and `img_fg` the icon itself.
   */
  bg: Image;
  img_bg: Image;
  img_fg: Image;
  stars: Box;
  _name: Label;
  _type?: Label;
  _condition?: Label;
}>;

/**
 * Without a size the image keeps the one it has, but a missing skin clears the old one.
 */
function setImage(image: Image, skin = '', size?: readonly [number, number]): void {
  image.skin = skin;
  if (size) image.size(...size);
}

/**
 * A missing label is skipped, because armour headers have no `_type` or `_condition` node.
 */
function setLabel(label: Label | undefined, text = '', color = white): void {
  if (label) set(label, { text, color });
}

export function fillHead(box: HeadBox, head: Head): void {
  const nodes = childrenOf(box);
  // The name moves only in boxes that have a type label, so an armour header keeps its own layout.
  // An empty type or condition counts as absent: with both empty, the name goes to 45 instead of
  // 12.
  if (nodes._type) nodes._name.y = head.type || head.condition ? NAME_Y.aboveNotes : NAME_Y.alone;
  setImage(nodes.bg, head.band ?? bandOf(head.frame));
  setImage(nodes.img_bg, head.frame, head.frameSize);
  setImage(nodes.img_fg, head.icon, [90, 90]);
  setLabel(nodes._name, head.name, head.nameColor);
  setLabel(nodes._type, head.type, head.typeColor);
  setLabel(nodes._condition, head.condition, head.conditionColor);
  showStars(nodes.stars, head.stars);
}

/** Fills the header for an item. Equipment also shows its slot and required level. */
export function fillItemHead(box: HeadBox, itemId: number): void {
  const item = m.st.GetItemData(itemId);
  if (!item) return;
  const equip = item.type === ItemType.Equipment ? m.st.getEquipItem(itemId) : undefined;
  // True when the player's `tallestLevel` reaches the required level, whether or not a hero wears
  // the piece. It only decides the colour of the condition.
  const isWorn = equip && m.role_m.tallestLevel >= (equip.equip_lvl ?? 0);
  fillHead(box, {
    frame: rareFrameSrc[item.rare] ?? '',
    frameSize: [110, 110],
    icon: item.src,
    name: item.name,
    nameColor: QualityColor[item.rare],
    ...(equip && {
      type: m.st.getLanguage(LanguageId.EQU_PARTS).split(',')[equip.parts],
      condition: text(LanguageId.EQU_EQUIPNOTICE, equip.equip_lvl ?? 1),
      conditionColor: isWorn ? '#FFFFFF' : red,
    }),
  });
}

/** Set `isNext` for the skill that follows this one in the tactics. */
export function fillSkillHead(box: HeadBox, skillId: number, context: SkillContext = {}, isNext = false): void {
  const row = m.st.getSkillItem(skillId);
  if (!row) return;
  const head: Head = { frame: SKILL_FRAME, frameSize: [84, 101], icon: row.icon ?? '', name: row.name };
  const { _name, descParams, descParamsNext, lockState, nextSkillLockState } = context;
  if (_name === TACTICS) {
    // The level is the first parameter: [3, 1] gives the name the ending " LV.3". A missing level
    // or 0 leaves the plain name.
    const [level] = (isNext ? descParamsNext : descParams) ?? [];
    const type = isNext ? nextSkillLockState : lockState;
    fillHead(box, { ...head, name: level ? `${row.name} LV.${level}` : row.name, type, typeColor: red });
  } else if (_name === GENE_FUSE) {
    const { skill_lv = '', _type, imgBgSkin = SKILL_FRAME } = context;
    // The band stays that of the standard skill frame even if `imgBgSkin` replaces the frame, so
    // it has to be passed explicitly.
    const band = bandOf(SKILL_FRAME);
    fillHead(box, { ...head, name: row.name + skill_lv, type: _type, frame: imgBgSkin, frameSize: [92, 110], band });
  } else fillHead(box, head);
}

export function fillArmourHead(box: DetailsViewUI['comp_ArmorEquip'], partId: number): void {
  const item = m.st.GetItemData(partId);
  const part = m.st.table.cfg_armorEquip.row(partId);
  if (!item || !part) return;
  const armour = m.boosterArmor_m;
  fillHead(box, {
    frame: rareFrameSrc[item.rare] ?? '',
    frameSize: [108, 108],
    icon: item.src,
    name: item.name,
    nameColor: QualityColor[item.rare],
  });
  const nodes = childrenOf(box);
  // Must come after `fillHead`, which passes the same `stars` node to `showStars` without a count.
  showRank(nodes.stars, part.rank);
  // Looks up one suit icon per type at the part's own rank. A part with a single type leaves the
  // second image without a skin.
  const suits = (part.type ?? []).map((type) => m.st.getArmorSuitByType(type, part.rank)?.icon);
  setImage(nodes._skill_1, suits[0], [31, 37]);
  setImage(nodes._skill_2, suits[1], [30, 31]);

  const isWorn = armour.isCurEquiped(partId);
  // The worn piece is added to the bag's count: two in the bag and one worn show as 3.
  const count = armour.getPartBagItemNumByConfigId(partId) + Number(isWorn);
  setMarkup(nodes.m_name, LanguageId.ARMOR_PART_LEVEL, [part.rank, item.name]);
  setMarkup(nodes.m_num, LanguageId.ARMOR_PART_NUM, [count]);
  // While either of these screens is showing, the worn mark stays hidden even for the worn part.
  const inItsScreens = (['BoosterArmorCollectionView', 'BoosterBagView'] as const).some((view) =>
    m.uiMgr.isShowing(view),
  );
  set(nodes._lab_equiped, { visible: isWorn && !inItsScreens, color: '#2ce309' });
}

function setMarkup(label: HtmlText, textId: number, values: readonly (string | number)[]): void {
  set(label.style, { fontSize: 20, color: white, wordWrap: false });
  label.innerHTML = RichTextUtil.parseBBCode(text(textId, ...values));
}
