/*
 * Compares the two sides of a fight in parallel lists, with three tabs to choose the measure.
 * Cells have a single value and bar, so changing the tab means refilling both lists. The detail
 * panel follows the window in order to draw over it; it starts hidden and has its own close var,
 * apart from the window's.
 */
import { Bar } from '#content/kit/Bar';
import { tabCaption } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { FighterDetail } from './parts';

/**
 * Sizes the cell and its plate, and gives the lists and side titles their width.
 */
const ROW = { width: 298, height: 104 };

/** A fighter and its share of its side's total. */
const fighter = (color: 'green' | 'red') => (
  <box {...ROW}>
    <image {...frame('row')} {...ROW} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={8} y={10} width={84} height={84} />
    <image name="skin" x={15} y={17} width={70} height={70} />
    <label name="lv" x={12} y={70} width={74} align="right" fontSize={size.small} bold {...outlined} />
    <image name="rank_bg" x={4} y={4} width={34} height={34} />
    <label name="name" x={102} y={12} width={186} overflow="shrink" fontSize={size.small} color={text.normal} />
    <label name="value" x={102} y={38} width={186} fontSize={size.normal} bold color={text.bright} />
    <Bar name="fg" inCell color={color} x={102} y={70} width={184} height={20} />
  </box>
);

/**
 * height must follow the ROW spread, or the list would be one row high.
 */
const list = { y: 146, ...ROW, height: 620, spaceY: 8, vScrollBarSkin: '' };
/**
 * The enemy column adds x 314: 298 plus a gap of 16, ending at 612.
 */
const side = { y: 92, width: ROW.width, height: 44, ...middle, fontSize: size.normal, bold: true } as const;

/**
 * The array order is the order on screen.
 */
const columns = [
  { name: 'tab_hurt', label: '造成伤害' },
  { name: 'tab_bear', label: '承受伤害' },
  { name: 'tab_heal', label: '治疗' },
];

/**
 * With stateNum 1 the skin holds a single state, so a selected look needs another skin. Steps of
 * 207 put the third tab at 414 to 612.
 */
const tab = (name: string, label: string, x: number) => (
  <button
    var={name}
    skin="uiRes/common2/ty_btn_paging2.png"
    sizeGrid="0,30,0,30,0"
    stateNum={1}
    x={x}
    y={14}
    width={198}
    height={64}
    label={label}
    {...tabCaption}
  />
);

export default (
  <scene {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="战斗统计" closeVar="btn_close" height={880}>
        {columns.map(({ name, label }, index) => tab(name, label, index * 207))}
        <label text="我方" {...side} color={text.green} />
        <label text="敌方" {...side} x={314} color={text.red} />
        <list var="list_self" {...list} itemRender={fighter('green')} />
        <list var="list_enemy" x={314} {...list} itemRender={fighter('red')} />
      </Window>
      <FighterDetail frameColor="white" closeVar="detail_close" visible={false} />
    </box>
  </scene>
);
