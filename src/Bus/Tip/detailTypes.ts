import type { DisplayNode } from '#engine';
import type { Id, pt_talent_tree } from '#src/proto';

/** What was chosen in a detail panel: 0 for no hero. */
export interface DetailChoice {
  roleid: Id;
  count: number;
}

/** Text, action and picture of a button beside a detail panel. */
export type DetailButton = readonly [label: string, run: (choice: DetailChoice) => void, skin?: string];

/** What callers do with the panel that a builder has filled. */
export interface DetailPanel {
  readonly outParam: DetailChoice;
  /** Adds buttons to the right of the panel. */
  comp_BtnArray(buttons: readonly DetailButton[]): void;
  /** Buttons that the next `buildView` puts there. */
  insetButton: readonly DetailButton[];
  /** Lets one of the player's heroes be chosen. */
  comp_RoleList(): void;
  /** Answers only as long as the panel tells about the same thing. */
  whileOpen<Answer>(coming: Promise<Answer>): Promise<Answer>;
}

type Built = Promise<DetailPanel | undefined>;

/** Boxes of an item's base and random attributes, where it has them. */
export type AttributeBoxes = readonly [base?: DisplayNode, random?: DisplayNode];
/** Queues more rows on the panel just before it is laid out. */
export type ExtraStep = (boxes: AttributeBoxes) => void | Promise<void>;

/** Where a skill is looked at. */
export interface SkillContext {
  /** Key of the screen. */
  readonly _name?: string;
  /** Level and stars that the description is written for. */
  readonly descParams?: readonly (number | undefined)[];
  readonly lockState?: string;
  readonly nextSkillId?: number;
  readonly descParamsNext?: readonly (number | undefined)[];
  readonly nextSkillLockState?: string;
  readonly skill_lv?: string;
  readonly _type?: string;
  readonly imgBgSkin?: string;
}

/** Fills the panel that `showDetail` has opened. Each yields nothing when there is no such thing. */
export interface DetailPrefab {
  items(itemId: number, extraStep?: ExtraStep | null, showAccess?: boolean, followUp?: (() => void) | null): Built;
  /** An item of the bag. */
  bag(itemId: number, instanceId: Id): Built;
  /** The piece that a hero wears at that item's place. */
  equip(itemId: number, heroId: Id): Built;
  shop(shopType: number, goodsId: number, maxCount?: number): Built;
  epithet(titleId: number): Built;
  gene(gene: readonly [geneId: number, star?: number, level?: number], extraStep?: (() => void) | null): Built;
  skill(skillId: number, byLevel?: boolean, context?: SkillContext | null): Built;
  energy(itemId: number, strengthenLevel?: number, ownedCount?: number, followUp?: (() => void) | null): Built;
  talent(talentId: number, treeInfo?: pt_talent_tree | null): Built;
  /** The part selected in the booster armour, unless another one is asked for. */
  armorEquip(itemId?: number): Built;
}

/** Skin of the button for what the player most likely wants to do. The other buttons are steel. */
export const MAIN_ACTION = 'uiRes/common2/ty_btn_yellow_small.png';
