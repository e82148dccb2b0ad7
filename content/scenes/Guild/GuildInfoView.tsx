/*
 * Combines the guild's facts, the member list and an action menu. The menu lies in main_box, after
 * the page, so that it covers the list; main_box lets taps through while member_operat is hidden.
 * Once visible, member_operat takes the taps around the menu, as it starts 300 units beyond the
 * top left corner and measures 1350 by 1934. The vbox starts empty, so the actions have to be
 * added before the menu is of use.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';
import { Columns, Fact, Help } from './parts';

/**
 * With the list's spaceY of 4, rows follow each other every 76 units.
 */
const rowHeight = 72;
/**
 * Spread before a label's own fontSize, so that member_name can override the 22.
 */
const cell = { height: rowHeight, ...middle, fontSize: 22 } as const;

/**
 * The x and width of each label repeat the Columns entries below, for example 288 and 120 for 战力,
 * so both have to change together. Long names shrink to stay within 170 units. member_status is
 * the one label that sets no colour.
 */
const member = (
  <box width={680} height={rowHeight}>
    <ZebraRow name="member_bg" width={680} height={rowHeight} />
    <label
      name="member_name"
      x={10}
      width={170}
      {...cell}
      fontSize={size.normal}
      bold
      overflow="shrink"
      color={text.bright}
    />
    <label name="member_post" x={184} width={100} {...cell} color={text.amber} />
    <label name="member_power" x={288} width={120} {...cell} color={text.normal} />
    <label name="member_contribution" x={412} width={110} {...cell} color={text.normal} />
    <label name="member_status" x={526} width={144} {...cell} />
  </box>
);

/** The guild's members. Tapping one opens an action menu. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={270} alpha={0.7} />
      <label
        var="guild_name"
        x={24}
        y={14}
        width={400}
        height={48}
        valign="middle"
        fontSize={32}
        bold
        color={text.amber}
        {...outlined}
      />
      <Help x={614} y={14} />
      <Fact label="团　　长" name="guild_leader" x={24} y={68} width={330} captionWidth={110} />
      <Fact label="等　　级" name="guild_lv" x={370} y={68} width={280} captionWidth={140} />
      <Fact label="成员人数" name="guild_mount" x={24} y={110} width={330} captionWidth={110} />
      <Fact label="挂机经验加成" name="guild_percent" x={370} y={110} width={280} captionWidth={140} />
      <image skin="uiRes/common1/line.png" x={20} y={154} width={640} />
      <label
        var="guild_bulletin"
        x={24}
        y={166}
        width={560}
        height={92}
        wordWrap
        leading={8}
        valign="middle"
        fontSize={22}
        color={text.normal}
      />
      <button var="btn_alter" skin="uiRes/guild/btn_edit.png" x={604} y={184} width={56} height={56} />
      <Columns
        y={284}
        columns={[
          ['成员', 10, 170],
          ['官职', 184, 100],
          ['战力', 288, 120],
          ['累计贡献', 412, 110],
          ['状态', 526, 144],
        ]}
      />
      <ListSign list="member_list" sign="heroes" />
      <list
        var="member_list"
        top={336}
        bottom={100}
        width={680}
        repeatX={1}
        spaceY={4}
        selectEnable
        vScrollBarSkin=""
        itemRender={member}
      />
      <PrimaryButton var="btn_apply" label="申请列表" centerX={0} bottom={2} width={250} height={78}>
        <Dot var="apply_dot" x={222} y={-6} />
      </PrimaryButton>
    </TabPage>
    <box var="main_box" {...screen} mouseThrough>
      <box var="member_operat" x={-300} y={-300} width={1350} height={1934} mouseEnabled visible={false}>
        <box var="vbox_parent" width={185} height={384}>
          <image {...frame('tip')} {...everywhere} mouseEnabled />
          <vbox var="vbox" x={16} y={12} width={153} space={12} />
        </box>
      </box>
    </box>
  </view>
);
