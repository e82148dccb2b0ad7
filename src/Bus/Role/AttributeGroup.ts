/*
 * Builds a framed, titled box that lists attributes of one kind in two columns. The constructor
 * turns table rows into items with a value of 0 and fixes their order and the box's size. Later
 * calls to fill replace just the values, matched by attribute id, so the layout never has to be
 * worked out again.
 */
import { sortBy } from 'es-toolkit';
import { Box, Image, Label, List, set } from '#engine';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_AttList } from '#src/proto';
import { RoleAttrCell } from './RoleAttrCell';

export enum attrClassType {
  basicAttr = 1,
  specialAttr,
  advancedAttr,
}

/**
 * The Record type demands a title for each kind, so a new enum member without one fails to
 * compile.
 */
export const attrClassStr: Readonly<Record<attrClassType, string>> = {
  [attrClassType.basicAttr]: '基础属性',
  [attrClassType.specialAttr]: '特殊属性',
  [attrClassType.advancedAttr]: '高级属性',
};

export interface AttributeItem {
  readonly bg: string;
  readonly icon: string;
  readonly id: number;
  readonly name: string;
  readonly val: string;
  readonly val_type: number | undefined;
  readonly display_rule: number | undefined;
  readonly dec: string;
}

const WIDTH = 600;
const COLUMNS = 2;
const GAP = { x: 10, y: 8 };
const LINE = 24 + GAP.y;
const LIST = { x: 55, y: 60 };
/** Space between the last line and the frame, which the box's height leaves out. */
const FOOT = 8;

/** A value whose attribute has no rule is shown as it is. */
const valueText = (value: number, rule: number | undefined): string =>
  FormatUtil.returnValOfType(value, rule) ?? String(value);

const itemOf = ({ id, att_icon = '', display_name, display_rule, type, dec = '' }: Tables['cfg_attribute']) => ({
  bg: 'uiRes/common2/ty_lab_carve.png',
  icon: att_icon,
  id,
  name: display_name,
  val: valueText(0, display_rule),
  val_type: type,
  display_rule,
  dec,
});

/** A titled group of attributes of one kind. */
export class AttributeGroup extends Box {
  readonly list = new List<AttributeItem>();

  /**
   * Five rows make three lines, so the list is 3 * 32 = 96 high, the box 96 + 60 = 156 and the
   * frame 164.
   */
  constructor(kind: attrClassType, rows: readonly Tables['cfg_attribute'][]) {
    super();
    this.name = `box_${kind}`;
    const { list } = this;
    const lines = Math.ceil(rows.length / COLUMNS);
    set(list, { ...LIST, width: WIDTH, height: LINE * lines, repeatX: COLUMNS, repeatY: lines });
    set(list, { spaceX: GAP.x, spaceY: GAP.y, itemRender: RoleAttrCell });
    // Attributes without a sort value count as 0. The sort is stable, so equal ones keep the order
    // of the rows.
    list.array = sortBy(rows, [({ id }) => m.st.getRoleAttr(id)?.sort ?? 0]).map(itemOf);
    this.size(WIDTH, list.height + LIST.y);
    const ground = { skin: 'uiRes/common2/ty_lab_attribute.png', sizeGrid: '16,16,16,16,0' };
    const title = { text: attrClassStr[kind], font: 'Microsoft YaHei', fontSize: 22, color: '#BFE8FF', x: 25, y: 13 };
    this.addChildren(
      set(new Image(), { ...ground, width: WIDTH, height: this.height + FOOT }),
      set(new Label(), title),
      list,
    );
  }

  /** Shows all of a hero's attributes. The server leaves out those that are 0. */
  fill(values: ReadonlyMap<number, Pt_AttList>): void {
    // An attribute absent from values goes back to 0 instead of keeping its former number.
    this.list.array = this.list.array.map((item) => ({
      ...item,
      val: valueText(values.get(item.id)?.att_value ?? 0, item.display_rule),
    }));
  }
}
