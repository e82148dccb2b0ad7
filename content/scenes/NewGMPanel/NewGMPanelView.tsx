/*
 * Lays out a panel for choosing a command, filling in up to two parameters and running it, with a
 * separate command line and its log below. Three lists for commands, search results and saved
 * states start hidden and open over the controls. They are the last children of the window, since
 * anything placed after them would cover them. The view lets presses through outside the window.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Every full-width control and all three opening lists are sized from this.
 */
const width = 612;
/**
 * Each row takes 60 in a list, 56 plus a gap of 4. `Choices` computes its heights from the same
 * numbers, so the gap there must match `spaceY`.
 */
const rowHeight = 56;

/**
 * The cell of every `Choices` list. `chosen` lies over the plain row but under the caption, so the
 * text stays readable when the row is marked.
 */
const Row = ({ wide }: { wide: number }) => (
  <box width={wide} height={rowHeight}>
    <image {...frame('row')} {...everywhere} />
    <image name="chosen" {...frame('row_on')} {...everywhere} visible={false} />
    <label name="caption" x={24} height={rowHeight} valign="middle" fontSize={size.normal} color={text.bright} />
  </box>
);

/**
 * The sizes follow from the counts. Four rows give a list of 4 * 60 - 4 = 236, and a box of 268
 * with 16 above and below. Two columns give cells of 584 / 2 - 4 = 288, which with one gap of 4
 * fill the list's 580.
 */
interface ChoicesSettings {
  /**
   * Becomes the `var` of the outer box, which is what has to be shown or hidden to open the list.
   */
  box: string;
  /**
   * Becomes the `var` of the list inside the box, so it must be unique in the view.
   */
  list: string;
  /**
   * Picked to place the box next to the control it belongs to. The command list at 68 starts just
   * below its 64 high button, while the saved states at 176 end at 444, just above their button at
   * 452.
   */
  y: number;
  columns: number;
  /**
   * The number of rows visible at once, not a limit on the entries.
   */
  rows: number;
}

/** A list that opens over the window's other controls. */
const Choices = ({ box, list, y, columns, rows }: ChoicesSettings) => (
  <box var={box} y={y} width={width} height={rows * (rowHeight + 4) + 28} visible={false} mouseEnabled>
    <image {...frame('tip')} {...everywhere} />
    <list
      var={list}
      x={16}
      y={16}
      width={width - 32}
      height={rows * (rowHeight + 4) - 4}
      repeatX={columns}
      spaceX={4}
      spaceY={4}
      vScrollBarSkin=""
      itemRender={<Row wide={(width - 28) / columns - 4} />}
    />
  </box>
);

/**
 * Has no x, because `gmCommand` is placed from the right edge while the others start from the
 * left.
 */
const detail = { height: 40, valign: 'middle', fontSize: size.normal } as const;

export default (
  <view {...screen} mouseThrough>
    <Window title="GM 面板" height={740} closeVar="icon_close">
      <SecondaryButton var="selectGMItem" label="选择指令" width={width} height={64}>
        <image skin="uiRes/common1/arrow.png" right={28} y={20} />
      </SecondaryButton>
      <image {...frame('inset')} y={74} width={width} height={116} />
      <label var="gmId" x={20} y={88} {...detail} color={text.dim} />
      <label var="gmName" text="尚未选择指令" x={64} y={88} {...detail} bold color={text.bright} />
      <label var="gmCommand" right={20} y={88} {...detail} color={text.amber} />
      <label var="gmDesc" x={20} y={134} width={width - 40} {...detail} overflow="shrink" color={text.normal} />
      <TextField var="param1" prompt="参数1，或物品名称" y={204} width={430} />
      <SecondaryButton var="searchBtn" label="搜索" right={0} y={202} width={170} />
      <TextField var="param2" prompt="参数2" y={284} width={430} />
      <PrimaryButton var="upBtn" label="执行" right={0} y={282} width={170} />

      <Heading text="命令行" y={384} width={width} />
      <image {...frame('inset')} y={446} width={430} height={86} />
      <panel var="logPanel" x={24} y={464} width={371} height={50} vScrollBarSkin="" hScrollBarSkin="">
        <label var="chat_sent" fontSize={size.small} leading={3} color={text.normal} />
      </panel>
      <SecondaryButton var="box_load" label="存档" right={0} y={452} width={170} labelPadding="0,30,0,0">
        <image var="icon_arrow" skin="uiRes/common1/arrow.png" {...pivoted} x={128} y={35} width={32} height={24} />
      </SecondaryButton>
      <TextField var="chat_input" prompt="get_item 200102 5" y={550} width={430} />
      <PrimaryButton var="chat_send" label="发送" right={0} y={548} width={170} />

      <Choices box="box_snapshots" list="loadList" y={176} columns={1} rows={4} />
      <Choices box="box_search" list="searchList" y={268} columns={2} rows={6} />
      <Choices box="box_commands" list="gmItemList" y={68} columns={2} rows={6} />
    </Window>
  </view>
);
