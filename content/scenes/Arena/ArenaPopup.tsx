/*
 * Lays out the stages of a match as four stacked panels in one view. Only panel_matching starts
 * visible; panel_vs, panel_victory and panel_vip wait hidden, so moving between stages means
 * switching visible flags. The helpers pass their name to var, which gives each side, card and
 * settings row its own handle, while the names inside repeat and have to be looked up under that
 * box. In panel_victory, box_loading and friend_box both start at y 62, and friend_box reaches 372
 * while rank_box starts at 296, so friend_box needs the other two hidden.
 */
import { Bar, onBar } from '#content/kit/Bar';
import { SecondaryButton } from '#content/kit/buttons';
import { DropDown } from '#content/kit/DropDown';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { PopUp } from '#content/kit/PopUp';
import { pivoted, screen } from '#content/kit/place';
import { ResultFrame } from '#content/kit/ResultFrame';
import { TierBadge } from '#content/kit/TierBadge';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Base style for the centred captions of the match panels, spread into each label. The order of
 * attributes matters where it is used: a fontSize or color written after {...line} wins, as with
 * the large fighter names and the amber odds, while the same attribute written before the spread
 * would be replaced by the value here. The as const keeps the values as literal types, so they
 * still fit attributes that accept just certain words or numbers.
 */
const line = { ...middle, fontSize: size.normal, color: text.bright, ...heavy } as const;

/** Name and odds of a side, on a plate. */
const info = (
  <box name="box_fighterInfo" x={10} y={372} width={350} height={100}>
    <image {...frame('plate')} width={350} height={56} />
    <label name="lab_fighterName" width={350} height={56} {...line} fontSize={size.large} />
    <label name="lab_fighterOdds" y={58} width={350} height={36} {...line} color={text.amber} />
  </box>
);

/**
 * Builds one half of the versus screen. The outer box spans the full 750 points and takes the var;
 * the inner box, 370 wide, is moved sideways by x. So box_self covers x 0 to 370 and y 240 to 720,
 * and box_rival covers x 358 to 728 and y 620 to 1100, which sets them diagonally with a small
 * overlap near img_vs. Note that y comes before x in the parameters: both are numbers, so the
 * compiler won't notice a swap. The same info element goes into both sides, so an edit to it
 * changes both.
 */
const side = (name: string, y: number, x: number) => (
  <box var={name} y={y} width={750} height={480}>
    <box x={x} width={370} height={480}>
      <image name="img_searchIcon" skin="uiRes/arena/img_arena_outline.png" width={370} height={430}>
        <label name="lab_searchInfo" y={200} width={370} height={40} {...line} />
      </image>
      {info}
    </box>
  </box>
);

/** A participant's card. */
const duelist = (name: string, x: number) => (
  <box var={name} x={x} y={10} width={180} height={280}>
    <image {...frame('inset')} width={180} height={230} />
    <image name="figure" x={4} y={12} width={172} height={200} />
    <image {...frame('plate')} y={232} width={180} height={44} />
    <label name="name" y={232} width={180} height={44} {...line} overflow="shrink" />
  </box>
);

/**
 * Builds one row of the settings popup: plate, caption, an empty socket and one image for each
 * entry in marks. The marks lie on the same spot inside the socket and start hidden, so the socket
 * looks empty until one is shown. With a single mark, such as inspireTrigger, the two states are
 * shown and hidden; saveSettingBox has both on and off, so showing one means hiding the other. The
 * name also picks the picture: exactly 'off' gets the lock and any other name the second skin, so
 * renaming 'off' changes its look. Rows are 64 tall and placed 76 apart.
 */
const toggle = (name: string, words: string, y: number, marks: readonly string[]) => (
  <box var={name} y={y} width={612} height={64} mouseEnabled>
    <image {...frame('row')} width={612} height={60} />
    <label text={words} x={24} height={60} valign="middle" fontSize={size.normal} color={text.bright} />
    <image {...frame('input')} x={536} y={8} width={46} height={44} />
    {marks.map((mark) => (
      <image
        name={mark}
        skin={mark === 'off' ? 'uiRes/common2/ty_icon_lock.png' : 'uiRes/common2/ty_btn_work_bule.png'}
        x={540}
        y={11}
        width={38}
        height={38}
        visible={false}
      />
    ))}
  </box>
);

/** Match popups: matchmaking, the versus screen and the result. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} centerX={0} centerY={0} mouseThrough>
      <box var="panel_matching" {...screen} mouseThrough>
        <Mask var="maskBg" name="maskBg" beyond />
        <box var="box_fighter" x={75} y={290} width={600} height={660}>
          <image {...frame('panel')} y={-20} width={600} height={680} />
          <image
            name="img_fighterBg"
            skin="uiRes/arena/img_arena_outline.png"
            x={115}
            y={56}
            width={370}
            height={430}
          />
          <image name="img_headIcon" skin="uiRes/arena/img_unknown.png" x={248} y={180} width={104} height={104} />
          <image
            name="img_search"
            skin="uiRes/arena/icon_search.png"
            {...pivoted}
            x={322}
            y={256}
            width={120}
            height={120}
          />
          <label
            name="lab_searchFighter"
            y={500}
            width={600}
            height={50}
            {...line}
            fontSize={size.large}
            color={text.amber}
          />
          <box name="box_fighterInfo" x={75} y={486} width={450} height={110}>
            <image {...frame('plate')} width={450} height={60} />
            <label name="lab_fighterName" width={450} height={60} {...line} fontSize={size.large} />
            <label name="lab_fighterOdds" y={64} width={450} height={40} {...line} color={text.amber} />
          </box>
          <SecondaryButton var="btn_challenge" x={200} y={566} width={200} height={66} visible={false} />
        </box>
        <label var="_enterTime" y={1000} width={750} height={40} {...line} visible={false} />
      </box>

      <box var="panel_vs" {...screen} mouseThrough visible={false}>
        <image var="mask1" skin="uiRes/arena/vs_own.png" y={-150} width={375} height={1634} mouseEnabled />
        <image var="mask2" skin="uiRes/arena/vs_rival.png" x={375} y={-150} width={375} height={1634} mouseEnabled />
        {side('box_self', 240, 0)}
        {side('box_rival', 620, 358)}
        <image var="img_vs" skin="uiRes/arena/img_vs.png" {...pivoted} x={375} y={667} />
        <box var="vs_lightning" x={375} y={667} width={0} height={0} />
        <box var="vs_explore" x={375} y={667} width={0} height={0} />
      </box>

      <box var="panel_victory" width={750} height={900} centerX={0} centerY={0} mouseThrough visible={false}>
        <ResultFrame name="victoryPopWin" height={650} main="Cancel">
          <image var="_result" x={273} y={-62} width={66} height={66} visible={false} />
          <html var="_des" x={98} y={8} width={416} height={60} />
          <box var="box_loading" y={62} width={612} height={220}>
            <TierBadge var="loading_icon" x={120} y={104} size={210} />
            <label var="loading_name" x={250} y={26} fontSize={32} bold color={text.amber} {...outlined} />
            <Bar name="loading_img" x={250} y={88} width={288} height={34}>
              <label var="loading_progress" width={288} height={34} {...onBar} />
            </Bar>
            <box var="award_box" x={250} y={146} width={340} height={40}>
              <label text="获得积分：" height={40} valign="middle" fontSize={size.normal} color={text.normal} />
              <label var="_award" x={122} height={40} valign="middle" fontSize={size.large} bold color={text.green} />
            </box>
          </box>
          <box var="friend_box" y={62} width={612} height={310} visible={false}>
            {duelist('own_figure', 66)}
            <image skin="uiRes/arena/img_vs.png" x={241} y={90} width={130} height={95} />
            {duelist('rival_figure', 366)}
          </box>
          <box var="rank_box" y={296} width={612} height={72}>
            <image {...frame('row')} width={612} height={66} />
            <label text="当前排名" x={30} height={66} valign="middle" fontSize={size.normal} color={text.normal} />
            <label var="_rank" x={170} height={66} valign="middle" fontSize={size.large} bold color={text.bright} />
            <image var="_arrow" x={420} y={17} width={32} height={32} />
            <label var="_change" x={462} height={66} valign="middle" fontSize={size.large} bold color={text.bright} />
          </box>
        </ResultFrame>
      </box>

      <box var="panel_vip" {...screen} mouseThrough visible={false}>
        <PopUp name="scalePopView" title="挑战设置" height={450}>
          <label text="鼓舞加成" x={24} y={20} height={60} valign="middle" fontSize={size.normal} color={text.bright} />
          <DropDown name="ECombox" x={170} y={20} width={220} rows={4} />
          <label text="消耗" x={420} y={20} height={60} valign="middle" fontSize={size.normal} color={text.dim} />
          <label
            var="inspireCost"
            x={480}
            y={20}
            height={60}
            valign="middle"
            fontSize={size.normal}
            bold
            color={text.amber}
          />
          {toggle('inspireBox', '自动鼓舞', 120, ['inspireTrigger'])}
          {toggle('isAutoCostBox', '次数不足时自动购买', 196, ['autoTrigger'])}
          {toggle('saveSettingBox', '保存本次设置', 272, ['on', 'off'])}
        </PopUp>
      </box>
    </box>
  </view>
);
