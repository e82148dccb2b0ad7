/*
 * Lists the guilds under a row of column titles, with one of two footers. box_no_guild, for
 * applying to all or creating a guild, and btn_dis_guild, for leaving one, share the strip at the
 * bottom. The leave button starts hidden, so the page opens as for a player without a guild and
 * has to be switched for a member.
 */
import { DangerButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { growing } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Columns } from './parts';

/**
 * The button and the amount frame are centred on it by hand: 18 + 60 / 2 = 48 and 28 + 40 / 2 =
 * 48.
 */
const rowHeight = 96;
/**
 * Labels spread this before their own fontSize, so that the rank and the name keep theirs.
 */
const cell = { y: 0, height: rowHeight, ...middle, fontSize: size.normal } as const;

/**
 * Labels and button repeat the x and width of the Columns entries below: guild_limit has 384 and
 * 120 in both. The amount frame shares that label's centre, 390 + 108 / 2 = 384 + 120 / 2 = 444,
 * and has to move with it.
 */
const guild = (
  <box width={680} height={rowHeight}>
    <image
      name="guild_bg"
      skin="uiRes/common2/ty_lab_carve.png"
      sizeGrid="20,24,20,24,0"
      width={680}
      height={rowHeight}
      mouseEnabled
    />
    <label name="guild_rank" x={6} width={70} {...cell} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label
      name="guild_name"
      x={76}
      width={196}
      {...cell}
      fontSize={26}
      bold
      overflow="shrink"
      color={text.bright}
      {...outlined}
    />
    <label name="guild_num" x={276} width={104} {...cell} color={text.bright} {...outlined} />
    <image {...frame('amount')} x={390} y={28} width={108} height={40} />
    <label name="guild_limit" x={384} width={120} {...cell} color={text.bright} {...outlined} />
    <SecondaryButton
      name="guild_apply"
      skin="uiRes/common2/ty_btn_blue_small.png"
      x={518}
      y={18}
      width={142}
      height={60}
      label="申 请"
    />
  </box>
);

/** All guilds, the strongest first. */
export default (
  <view {...screen}>
    <TabPage>
      <Columns
        columns={[
          ['排名', 6, 70],
          ['兵团', 76, 196],
          ['人数', 276, 104],
          ['战力要求', 384, 120],
          ['操作', 518, 142],
        ]}
      />
      <ListSign list="guild_list" sign="guild" />
      <list
        var="guild_list"
        top={56}
        bottom={104}
        width={680}
        repeatX={1}
        spaceY={10}
        vScrollBarSkin=""
        cellGrowth={1.35}
        itemRender={growing(guild)}
      />
      <box var="box_no_guild" bottom={0} width={680} height={80} mouseThrough>
        <SecondaryButton var="btn_all_apply" label="一键申请" x={70} width={250} height={78} />
        <PrimaryButton var="btn_create" label="创建兵团" x={360} width={250} height={78} />
      </box>
      <DangerButton
        var="btn_dis_guild"
        label="退出兵团"
        centerX={0}
        bottom={2}
        width={250}
        height={78}
        visible={false}
      />
    </TabPage>
  </view>
);
